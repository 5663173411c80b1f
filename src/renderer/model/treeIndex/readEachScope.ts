import { steady } from '../lists/sameData.ts'
import type { ModelAt } from '../repositories/readScopes.ts'
import type { IndexEntry } from './indexEntry.ts'
import type { TreeIndex } from './treeIndex.ts'

type Lookup = TreeIndex['lookup']

interface Read<Given, Answer> {
  readonly answer: Answer
  readonly given: Given
  /** The entries that were looked up, by id. */
  readonly seen: ReadonlyMap<string, IndexEntry | undefined>
}

/**
 * Reads something of every scope, and after an edit only of those that it touches: where the scope itself, what is
 * `given` or an element that was looked up has changed. So `read` must learn all else from these three, before it answers.
 */
export function readEachScope<Given, Answer>(
  read: (scope: ModelAt, lookup: Lookup, given: Given) => Answer,
): (scopes: readonly ModelAt[], index: { readonly lookup: Lookup }, given: Given) => readonly Answer[] {
  const known = new WeakMap<ModelAt, Read<Given, Answer>>()
  const asBefore = steady<Given>()

  return (scopes, index, asked) => {
    const given = asBefore(asked)
    return scopes.map((scope) => {
      const before = known.get(scope)
      if (before?.given === given && isStill(before.seen, index)) return before.answer

      const seen = new Map<string, IndexEntry | undefined>()
      const lookup = (id: string) => {
        const entry = index.lookup(id)
        seen.set(id, entry)
        return entry
      }
      const answer = read(scope, lookup, given)
      known.set(scope, { answer, given, seen })
      return answer
    })
  }
}

function isStill(seen: Read<unknown, unknown>['seen'], index: { readonly lookup: Lookup }): boolean {
  for (const [id, entry] of seen) if (index.lookup(id) !== entry) return false
  return true
}
