import type { Point, Rect } from '#renderer/geometry/rectangles.ts'

/** A straight stretch between boxes: a row lies at a y and reaches from one x to another, a column the other way. */
export interface Gutter {
  readonly at: number
  readonly from: number
  readonly to: number
}

/** The gutters of one direction, and which of the other direction cross each. */
export interface GuttersOneWay {
  readonly gutters: readonly Gutter[]
  /** In their order along the gutter. */
  crossing(index: number): readonly number[]
  /** As far as one can go both ways from a place without crossing a box; nothing from within one. */
  through(at: number, start: number): Gutter | undefined
}

export interface Gutters {
  readonly rows: GuttersOneWay
  readonly columns: GuttersOneWay
}

/** How far from a box lines run past it, where there is room for that. */
const CLEAR = 12
/** A line along the edge of a box does not cross it. */
const EDGE = 1

interface Span {
  readonly from: number
  readonly to: number
}

/** A box as one direction sees it: how far it reaches along it, and across it. */
interface Wall {
  readonly along: Span
  readonly across: Span
}

/** The gutters beside every box. Between two that are near each other one runs through the middle. */
export function guttersBetween(boxes: readonly Rect[]): Gutters {
  const inRows = boxes.map(({ x, y, width, height }): Wall => {
    return { along: { from: x, to: x + width }, across: { from: y, to: y + height } }
  })
  const inColumns = inRows.map(({ along, across }): Wall => ({ along: across, across: along }))
  const [rows, columns] = [guttersIn(inRows), guttersIn(inColumns)]
  return { rows: oneWay(inRows, rows, columns), columns: oneWay(inColumns, columns, rows) }
}

function oneWay(
  walls: readonly Wall[],
  gutters: readonly Gutter[],
  others: readonly Gutter[],
): GuttersOneWay {
  const inOrder = others
    .map((_, index) => index)
    .toSorted((one, other) => others[one]!.at - others[other]!.at)
  const known = new Map<number, readonly number[]>()
  return {
    gutters,
    crossing(index) {
      const crossing = known.get(index) ?? inOrder.filter((other) => cross(gutters[index]!, others[other]!))
      known.set(index, crossing)
      return crossing
    },
    through: (at, start) => gutterThrough(walls, at, start),
  }
}

export function cross(one: Gutter, other: Gutter): boolean {
  return one.from <= other.at && other.at <= one.to && other.from <= one.at && one.at <= other.to
}

function guttersIn(walls: readonly Wall[]): readonly Gutter[] {
  const found = new Map<string, Gutter>()
  for (const wall of walls) {
    const { along, across } = wall
    let [before, after] = [2 * CLEAR, 2 * CLEAR]
    for (const other of walls) {
      if (other.along.from >= along.to + CLEAR || other.along.to <= along.from - CLEAR) continue
      const [above, below] = [across.from - other.across.to, other.across.from - across.to]
      if (above >= 0) before = Math.min(before, above)
      if (below >= 0) after = Math.min(after, below)
    }
    for (const at of [across.from - before / 2, across.to + after / 2]) {
      const gutter = gutterThrough(walls, at, (along.from + along.to) / 2)
      if (gutter) found.set(`${gutter.at} ${gutter.from}`, gutter)
    }
  }
  return [...found.values()]
}

function gutterThrough(walls: readonly Wall[], at: number, start: number): Gutter | undefined {
  let [from, to] = [-Infinity, Infinity]
  for (const { along, across } of walls) {
    if (at <= across.from + EDGE || at >= across.to - EDGE) continue
    if (along.to <= start + EDGE) from = Math.max(from, along.to)
    else if (along.from >= start - EDGE) to = Math.min(to, along.from)
    else return undefined
  }
  return { at, from, to }
}

/** Two gutters that cross at a point, of which one leads out of a box there. */
export function gutterOut(
  gutters: Gutters,
  { x, y }: Point,
  isRow: boolean,
): { readonly row: Gutter; readonly column: Gutter } | undefined {
  const out = isRow ? gutters.rows.through(y, x) : gutters.columns.through(x, y)
  if (!out) return undefined
  return isRow
    ? { row: out, column: { at: x, from: y, to: y } }
    : { row: { at: y, from: x, to: x }, column: out }
}
