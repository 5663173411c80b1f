import type { ListGroup } from './listRows.ts'

/** Rows and heads are one sequence for the keyboard, so each has a key in it. */
export const rowKey = (id: string): string => `row:${id}`
export const headKey = (id: string): string => `head:${id}`
export const isHead = (key: string): boolean => key.startsWith('head:')
export const idOf = (key: string): string => key.slice(key.indexOf(':') + 1)

/** The heads and rows that show, in the order in which the focus walks them. */
export function listKeys(groups: readonly ListGroup[], folded: ReadonlySet<string>): string[] {
  return groups.flatMap(({ id, label, rows }) => [
    ...(label ? [headKey(id)] : []),
    ...(folded.has(id) ? [] : rows.map((row) => rowKey(row.id))),
  ])
}

/** Where the focus goes from a row or head that has left the list: to what now stands in its place. */
export function keyInPlace(
  last: string | undefined,
  before: readonly string[],
  now: readonly string[],
): string | undefined {
  if (last === undefined || now.includes(last)) return last
  return now[Math.min(before.indexOf(last), now.length - 1)]
}

/** How far a key moves the focus along a list, before the ends of the list stop it. */
export function listStep(key: string, rowsInView: () => number): number | undefined {
  if (key === 'ArrowDown') return 1
  if (key === 'ArrowUp') return -1
  if (key === 'Home') return -Infinity
  if (key === 'End') return Infinity
  if (key === 'PageDown') return rowsInView()
  if (key === 'PageUp') return -rowsInView()
  return undefined
}
