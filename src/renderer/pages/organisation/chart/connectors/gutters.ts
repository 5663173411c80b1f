import type { Point, Rect } from '#renderer/geometry/rectangles.ts'

/** A straight stretch between boxes: a row lies at a y and reaches from one x to another, a column the other way. */
export interface Gutter {
  readonly at: number
  readonly from: number
  readonly to: number
}

export interface Gutters {
  readonly rows: readonly Gutter[]
  readonly columns: readonly Gutter[]
}

/** How far from a box lines run past it, where there is room for that. */
const CLEAR = 12
/** A line along the edge of a box does not cross it. */
const EDGE = 1

interface Span {
  readonly from: number
  readonly to: number
}

/** A box as one axis sees it: how far it reaches along the axis, and across it. */
interface Wall {
  readonly along: Span
  readonly across: Span
}

const inRows = ({ x, y, width, height }: Rect): Wall => ({
  along: { from: x, to: x + width },
  across: { from: y, to: y + height },
})
const inColumns = (box: Rect): Wall => {
  const { along, across } = inRows(box)
  return { along: across, across: along }
}

/** The gutters beside every box. Between two that are near each other one runs through the middle. */
export function guttersBetween(boxes: readonly Rect[]): Gutters {
  return { rows: guttersIn(boxes.map(inRows)), columns: guttersIn(boxes.map(inColumns)) }
}

function guttersIn(walls: readonly Wall[]): readonly Gutter[] {
  const found = new Map<string, Gutter>()
  for (const wall of walls) {
    const { along, across } = wall
    const beside = walls.filter(
      (other) => other !== wall && other.along.from < along.to + CLEAR && other.along.to > along.from - CLEAR,
    )
    const before = beside.map((other) => across.from - other.across.to).filter((gap) => gap >= 0)
    const after = beside.map((other) => other.across.from - across.to).filter((gap) => gap >= 0)
    const middle = (along.from + along.to) / 2
    for (const at of [
      across.from - Math.min(CLEAR, Math.min(...before) / 2),
      across.to + Math.min(CLEAR, Math.min(...after) / 2),
    ]) {
      const gutter = gutterThrough(walls, at, middle)
      if (gutter) found.set(`${gutter.at} ${gutter.from}`, gutter)
    }
  }
  return [...found.values()]
}

/** As far as one can go both ways without crossing a box; nothing from within one. */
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

/** The gutters that cross at a point, of which one leads out of a box there. */
export function guttersOut(boxes: readonly Rect[], { x, y }: Point, isRow: boolean): Gutters {
  const [at, start] = isRow ? [y, x] : [x, y]
  const out = gutterThrough(boxes.map(isRow ? inRows : inColumns), at, start)
  const stub = { at: start, from: at, to: at }
  const outward = out ? [out] : []
  return isRow ? { rows: outward, columns: [stub] } : { rows: [stub], columns: outward }
}

export function cross(row: Gutter, column: Gutter): boolean {
  return row.from <= column.at && column.at <= row.to && column.from <= row.at && row.at <= column.to
}
