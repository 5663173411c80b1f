import { clamp, type Point, type Rect, type Size } from '#renderer/geometry/rectangles.ts'
import { POSTER_GAP } from '#renderer/model/sheets/poster/firstLayout.ts'

/** What is moved or sized by hand stands on it, in poster units. */
export const GRID = 8
/** As near as this an edge takes the line of another, in pixels of the screen. */
const REACH_PX = 6

export interface Snapped {
  readonly rect: Rect
  /** The lines that it has taken, to be shown. */
  readonly guides: Partial<Point>
}

export interface SnapGiven {
  readonly others: readonly Rect[]
  readonly zoom: number
  /** Keeps to whole units instead of the grid. */
  readonly free: boolean
}

/** Where a thing comes to stand that is moved somewhere; it never passes the corner. */
export function landed(wanted: Rect, corner: Point, given: SnapGiven): Snapped {
  const x = startOn('x', 'width', wanted, given)
  const y = startOn('y', 'height', wanted, given)
  return {
    rect: { ...wanted, x: Math.max(corner.x, x.at), y: Math.max(corner.y, y.at) },
    guides: {
      ...(x.line !== undefined && x.at >= corner.x && { x: x.line }),
      ...(y.line !== undefined && y.at >= corner.y && { y: y.line }),
    },
  }
}

/** How large a thing becomes whose far corner is pulled somewhere. The least height may follow from the width. */
export function pulled(wanted: Rect, leastAt: (width: number) => Size, given: SnapGiven): Snapped {
  const right = nearest(linesOf('x', 'width', given.others), wanted.x + wanted.width, given.zoom)
  const bottom = nearest(linesOf('y', 'height', given.others), wanted.y + wanted.height, given.zoom)
  const asked = right === undefined ? onGrid(wanted.width, given) : right - wanted.x
  const width = Math.max(leastAt(asked).width, asked)
  const height = bottom === undefined ? onGrid(wanted.height, given) : bottom - wanted.y
  const least = leastAt(width).height
  return {
    rect: { ...wanted, width, height: Math.max(least, height) },
    guides: {
      ...(right !== undefined && width === asked && { x: right }),
      ...(bottom !== undefined && height >= least && { y: bottom }),
    },
  }
}

function startOn(axis: 'x' | 'y', extent: 'height' | 'width', wanted: Rect, given: SnapGiven) {
  const lines = linesOf(axis, extent, given.others)
  const start = nearest(lines, wanted[axis], given.zoom)
  if (start !== undefined) return { at: start, line: start }
  const end = nearest(lines, wanted[axis] + wanted[extent], given.zoom)
  if (end !== undefined) return { at: end - wanted[extent], line: end }
  return { at: onGrid(wanted[axis], given) }
}

/** The edges of the others, and what lies a gap beside them. */
function linesOf(axis: 'x' | 'y', extent: 'height' | 'width', others: readonly Rect[]): readonly number[] {
  return others.flatMap((other) => {
    const [start, end] = [other[axis], other[axis] + other[extent]]
    return [start, end, start - POSTER_GAP, end + POSTER_GAP]
  })
}

function nearest(lines: readonly number[], at: number, zoom: number): number | undefined {
  const reach = REACH_PX / zoom
  let best: number | undefined
  for (const line of lines) {
    const distance = Math.abs(line - at)
    if (distance <= reach && (best === undefined || distance < Math.abs(best - at))) best = line
  }
  return best
}

function onGrid(at: number, { free }: SnapGiven): number {
  return free ? Math.round(at) : Math.round(at / GRID) * GRID
}

/** The cell of a list of tiles that lies under a point of the screen, within the room of the list. */
export function cellAt(
  { x, y }: Point,
  list: Rect,
  { across, down, rowHeight }: { readonly across: number; readonly down: number; readonly rowHeight: number },
): { readonly col: number; readonly row: number } {
  const cell = (part: number, count: number) => clamp(Math.floor(part), 0, Math.max(0, count - 1))
  return {
    col: cell(((x - list.x) / list.width) * across, across),
    row: cell((y - list.y) / rowHeight, down),
  }
}
