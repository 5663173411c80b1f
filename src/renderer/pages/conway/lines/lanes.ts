/** A line by the places of the columns between which it runs. */
export interface ColumnLine {
  readonly key: string
  readonly from: number
  readonly to: number
}

interface Lanes {
  readonly laneOf: ReadonlyMap<string, number>
  readonly count: number
}

/** Gives each line that passes other columns a lane above them, in which it meets no other. */
export function lanes(lines: readonly ColumnLine[]): Lanes {
  const span = ({ from, to }: ColumnLine) => Math.abs(from - to)
  const laneOf = new Map<string, number>()
  const held: { readonly low: number; readonly high: number }[][] = []
  const passing = lines.filter((line) => span(line) > 1)
  for (const line of passing.toSorted((one, other) => span(other) - span(one))) {
    const [low, high] = [Math.min(line.from, line.to), Math.max(line.from, line.to)]
    const free = held.findIndex((lane) => lane.every((each) => each.high < low || each.low > high))
    const lane = free < 0 ? held.length : free
    held[lane] = [...(held[lane] ?? []), { low, high }]
    laneOf.set(line.key, lane)
  }
  return { laneOf, count: held.length }
}
