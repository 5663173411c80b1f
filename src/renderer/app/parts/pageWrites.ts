import { writeRefusals, type WriteRefusalStore } from '#renderer/model/refusedWrites/refusedWrites.ts'
import { listeners } from '#shared/listeners.ts'

/** What one source refused, and who hears how that ends: the app that is mounted now. */
export interface SourceWrites {
  readonly store: WriteRefusalStore
  readonly toldRef: { current: { landed(): void; letGo(): void } }
}

const bySource = new Map<string, SourceWrites>()
const changed = listeners()

/** The writes of a source live as long as the page: whoever comes back to it finds what it refused. */
export function writesOf(source: string): SourceWrites {
  const known = bySource.get(source)
  if (known) return known

  const toldRef = { current: { landed() {}, letGo() {} } }
  const store = writeRefusals(
    () => toldRef.current.landed(),
    () => toldRef.current.letGo(),
  )
  store.subscribe(changed.tell)
  store.watchUnderway(changed.tell)
  const made = { store, toldRef }
  bySource.set(source, made)
  return made
}

/** Over all sources, since closing the page loses what any of them refused. */
export const pageWrites = {
  refused: () => sum((store) => store.list().length),
  underway: () => sum((store) => store.underway()),
  subscribe: changed.add,
}

function sum(count: (store: WriteRefusalStore) => number): number {
  return [...bySource.values()].reduce((total, { store }) => total + count(store), 0)
}
