/** The first of a long list, with how many there are. */
export function cut<Row>(
  rows: readonly Row[],
  limit: number,
): { readonly total: number; readonly some: readonly Row[] } {
  return { total: rows.length, some: rows.slice(0, limit) }
}
