/** Orders ids, names of files and other texts by character code: the same on every machine, in every language. */
export function byId(one: string, other: string): number {
  if (one === other) return 0
  return one < other ? -1 : 1
}
