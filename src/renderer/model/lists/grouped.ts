/** The rows under each of their keys, in the order met. */
export function grouped<Row>(
  rows: Iterable<Row>,
  keysOf: (row: Row) => Iterable<string>,
): ReadonlyMap<string, readonly [Row, ...Row[]]> {
  const groups = new Map<string, [Row, ...Row[]]>()
  for (const row of rows) {
    for (const key of keysOf(row)) {
      const group = groups.get(key)
      if (group) group.push(row)
      else groups.set(key, [row])
    }
  }
  return groups
}
