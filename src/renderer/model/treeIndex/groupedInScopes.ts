import { grouped } from '../lists/grouped.ts'
import type { ModelAt } from '../repositories/readScopes.ts'

type Groups<Row> = ReadonlyMap<string, readonly [Row, ...Row[]]>

/**
 * Groups what the scopes hold, in their order. It remembers the latest reading: a group in which no scope has changed
 * since is the very same, so that after one edit only the groups of its scope are made.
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
    const groups = new Map(before?.groups)
    for (const key of new Set([...gone.flatMap(rowsIn).flatMap(keysOf), ...added.keys()])) {
      const staying = groups.get(key)?.filter(({ scope }) => !goneFrom.has(scope)) ?? []
      const [first, ...others] = [...staying, ...(added.get(key) ?? [])].toSorted(
        (one, other) => places.get(one.scope)! - places.get(other.scope)!,
      )
      if (first) groups.set(key, [first, ...others])
      else groups.delete(key)
    }
    latest = { scopes: now, groups }
    return groups
  }
}
