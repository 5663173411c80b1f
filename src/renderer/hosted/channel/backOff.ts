const FIRST_MS = 500
const LONGEST_MS = 30_000

/** How long to wait after so many failures in a row. Half of it is chance, so that not all come back at once. */
export function waitAfter(failures: number): number {
  const longest = Math.min(FIRST_MS * 2 ** (failures - 1), LONGEST_MS)
  return (longest / 2) * (1 + Math.random())
}
