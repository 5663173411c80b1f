import { grouped } from '../lists/grouped.ts'
import { same } from '../lists/sameData.ts'
import type { ModelAt } from '../repositories/readScopes.ts'

type Groups<Row> = ReadonlyMap<string, readonly [Row, ...Row[]]>

/**
 * Groups what the scopes hold, in their order. It remembers the latest reading: what still says the same is the very
 * same, each group and all of them together, so that whatever was worked out of it still holds.
 */
export function groupedInScopes<Row extends { readonly scope: string }>(
  rowsIn: (scope: ModelAt) => readonly Row[],
  keysOf: (row: Row) => readonly string[],
): (scopes: readonly ModelAt[]) => Groups<Row> {
  let latest: { readonly scopes: ReadonlySet<ModelAt>; readonly groups: Groups<Row> } | undefined
  return (scopes) => {
    const now = new Set(scopes)
    const before = scopes.some((scope) => latest?.scopes.has(scope)) ? latest : undefined
    const gone = [...(before?.scopes ?? [])].filter((scope) => !now.has(scope))
    const goneFrom = new Set(gone.map(({ path }) => path))
    const added = grouped(scopes.filter((scope) => !before?.scopes.has(scope)).flatMap(rowsIn), keysOf)

    const places = new Map(scopes.map(({ path }, place) => [path, place]))
    const changed = new Map<string, readonly Row[]>()
    const left = gone.flatMap(rowsIn).flatMap(keysOf)
    for (const key of [...added.keys(), ...left.filter((each) => !added.has(each))]) {
      const [known, coming] = [before?.groups.get(key) ?? [], added.get(key) ?? []]
      // Most is held by one scope, and one edit changes little of that.
      if (same(known, coming)) continue
      const staying = known.filter(({ scope }) => !goneFrom.has(scope))
      const rows = [...staying, ...coming].toSorted(
        (one, other) => places.get(one.scope)! - places.get(other.scope)!,
      )
      if (!same(known, rows)) changed.set(key, rows)
    }
    if (before && changed.size === 0) {
      latest = { ...before, scopes: now }
      return before.groups
    }

    const groups = new Map(before?.groups)
    for (const [key, [first, ...others]] of changed) {
      if (first) groups.set(key, [first, ...others])
      else groups.delete(key)
    }
    latest = { scopes: now, groups }
    return groups
  }
}
