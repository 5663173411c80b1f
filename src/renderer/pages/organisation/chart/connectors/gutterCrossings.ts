import type { Point } from '#renderer/geometry/rectangles.ts'

import { cross, type Gutter, type gutterOut, type Gutters, type GuttersOneWay } from './gutters.ts'

/** Right, left, down, up: the way back of each is its neighbour. */
export const WAYS = [0, 1, 2, 3] as const
export const isAlongRow = (way: number) => way < 2
export const isForward = (way: number) => way % 2 === 0
export const back = (way: number) => way ^ 1

type EndGutters = ReturnType<typeof gutterOut>

/** The places at which a line can turn. Each is known by one number, together with the way in which it was reached. */
export function gutterCrossings(gutters: Gutters, ends: readonly EndGutters[]) {
  const [endRows, endColumns] = [ends.map((end) => end?.row), ends.map((end) => end?.column)]
  const rows = withEnds(gutters.rows, endRows, gutters.columns, endColumns)
  const columns = withEnds(gutters.columns, endColumns, gutters.rows, endRows)
  const across = columns.gutters.length

  const stateOf = (row: number, column: number, way: number) => (row * across + column) * 4 + way
  const placeOf = (state: number) => {
    const crossing = Math.floor(state / 4)
    return { row: Math.floor(crossing / across), column: crossing % across }
  }
  return {
    wayOf: (state: number) => state % 4,
    pointOf(state: number): Point {
      const { row, column } = placeOf(state)
      return { x: columns.gutters[column]!.at, y: rows.gutters[row]!.at }
    },
    atEnd: (end: EndGutters, way: number) =>
      end && stateOf(rows.gutters.indexOf(end.row), columns.gutters.indexOf(end.column), way),
    /** The next crossing on that way. */
    beyond(state: number, way: number): number | undefined {
      const { row, column } = placeOf(state)
      const [list, at] = isAlongRow(way) ? [rows.crossing(row), column] : [columns.crossing(column), row]
      const next = list[list.indexOf(at) + (isForward(way) ? 1 : -1)]
      if (next === undefined) return undefined
      return isAlongRow(way) ? stateOf(row, next, way) : stateOf(next, column, way)
    },
  }
}

/** The gutters with those that lead out of the ends of a line; these stand behind all others. */
function withEnds(
  own: GuttersOneWay,
  ends: readonly (Gutter | undefined)[],
  others: GuttersOneWay,
  otherEnds: readonly (Gutter | undefined)[],
): Pick<GuttersOneWay, 'crossing' | 'gutters'> {
  const gutters = [...own.gutters, ...ends.filter((end) => end !== undefined)]
  const across = [...others.gutters, ...otherEnds.filter((end) => end !== undefined)]
  const first = others.gutters.length
  const known = new Map<number, readonly number[]>()
  return {
    gutters,
    crossing(index) {
      const held = known.get(index)
      if (held) return held
      const gutter = gutters[index]!
      const isOwn = index < own.gutters.length
      const crossing = isOwn ? [...own.crossing(index)] : []
      for (let other = isOwn ? first : 0; other < across.length; other++) {
        if (cross(gutter, across[other]!)) crossing.push(other)
      }
      crossing.sort((one, other) => across[one]!.at - across[other]!.at)
      known.set(index, crossing)
      return crossing
    },
  }
}
