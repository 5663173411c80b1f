import { same } from '../lists/sameData.ts'
import { isRedirect, registerOf, type RegisterEntry } from './registerEntry.ts'

interface BroughtIn {
  readonly people: readonly RegisterEntry[]
  readonly changed: readonly string[]
  readonly removed: readonly string[]
  readonly tombstones: readonly string[]
}

/** Joins the register of a copy with the one here. Whoever was removed on either side stays removed. */
export function bringPeopleIn(
  people: readonly RegisterEntry[],
  carried: readonly RegisterEntry[],
  carriedRemoved: readonly string[],
  removedHere: ReadonlySet<string>,
): BroughtIn {
  const held = new Map(registerOf(people))
  const changed = new Set<string>()
  const tombstones = new Set<string>()
  const isGone = (id: string) => tombstones.has(id) || removedHere.has(id)
  const takeAway = (id: string) => {
    held.delete(id)
    tombstones.add(id)
  }

  for (const id of carriedRemoved.filter((each) => !isGone(each))) {
    takeAway(id)
    for (const entry of held.values()) if (entry.mergedInto === id) takeAway(entry.id)
  }

  for (const entry of carried.filter(({ id }) => !isGone(id))) {
    const before = held.get(entry.id)
    const next = before ? broughtOver(before, entry) : entry
    const isCircle = isRedirect(next) && endOf(next, held) === next.id
    if (same(next, before) || isCircle) continue
    held.set(next.id, next)
    changed.add(next.id)
  }

  for (const entry of [...held.values()].filter(isRedirect)) {
    const end = endOf(entry, held)
    if (isGone(end)) takeAway(entry.id)
    else if (end !== entry.mergedInto) {
      held.set(entry.id, { ...entry, mergedInto: end })
      changed.add(entry.id)
    }
  }

  return {
    people: [...held.values()],
    changed: [...changed].filter((id) => held.has(id)),
    removed: people.map(({ id }) => id).filter((id) => !held.has(id)),
    tombstones: [...tombstones],
  }
}

/** Where a redirect leads to in the end, whether or not an entry is there; itself where it leads in a circle. */
function endOf(redirect: RegisterEntry, held: ReadonlyMap<string, RegisterEntry>): string {
  const seen = new Set([redirect.id])
  let id = redirect.mergedInto!
  for (let next = held.get(id)?.mergedInto; next !== undefined; next = held.get(id)?.mergedInto) {
    if (seen.has(id)) return redirect.id
    seen.add(id)
    id = next
  }
  return id
}

/** The further an entry is along its life, the less an earlier copy may say about it. */
function stageOf(entry: RegisterEntry): number {
  if (entry.state === 'forgotten') return 3
  if (isRedirect(entry)) return 2
  return entry.state === 'left' ? 1 : 0
}

function broughtOver(held: RegisterEntry, carried: RegisterEntry): RegisterEntry {
  const [here, there] = [stageOf(held), stageOf(carried)]
  if (here > there || (here === there && isRedirect(held))) return held
  if (carried.state === 'forgotten' || isRedirect(carried) || carried.name !== undefined) return carried
  return {
    ...carried,
    ...(held.name !== undefined && { name: held.name }),
    ...(held.email !== undefined && { email: held.email }),
  }
}
