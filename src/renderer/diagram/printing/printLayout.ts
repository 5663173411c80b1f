import type { Rect, Size } from '#renderer/geometry/rectangles.ts'

/** What the smaller of the usual papers holds when it lies on its side. */
export const PRINT_SHEET: Size = { width: 990, height: 725 }
export const PRINT_MARGIN = 12
/** The line below a board that says of which day it is, or why it is so small. */
const PRINT_FOOT = 24
/** What needs several sheets is drawn no smaller than this on them. */
const PRINT_READABLE = 0.6
/** Just readable: what is no smaller on one sheet stays there. */
const PRINT_NOTE_BELOW = 0.5
/** A key that would make the board smaller by more than this has a sheet of its own. */
const KEY_MAY_TAKE = 0.15
/** Nobody hangs more than these beside each other. */
const SHEETS_AT_MOST = 16

/** What lies across as much of a part cannot be kept whole. */
const LONG = 0.4

export interface PrintLayout {
  /** What each sheet shows of the board, in the order in which they are read. */
  readonly parts: readonly Rect[]
  readonly zoom: number
  /** Even so the board is too large to be read on paper. */
  readonly small: boolean
  /** The key has no room below the board. */
  readonly keyApart: boolean
}

/** What else the first sheet has to hold. */
interface BelowBoard {
  readonly noted?: boolean
  readonly keyHeight?: number
}

interface Span {
  readonly from: number
  readonly to: number
}

/** Spreads a board over as few sheets as let it be read. Their columns and rows can be hung beside each other. */
export function printLayout(
  bounds: Rect,
  boxes: readonly Rect[],
  { noted = false, keyHeight = 0 }: BelowBoard = {},
): PrintLayout | undefined {
  if (bounds.width <= 0 || bounds.height <= 0) return undefined
  const grids = Array.from({ length: SHEETS_AT_MOST }, (_, row) =>
    Array.from({ length: Math.floor(SHEETS_AT_MOST / (row + 1)) }, (_each, column) =>
      partsOf(bounds, boxes, column + 1, row + 1),
    ),
  )
    .flat()
    .toSorted((one, other) => one.length - other.length || zoomOf(other) - zoomOf(one))
  const largest = grids.toSorted((one, other) => zoomOf(other) - zoomOf(one))[0]!
  const [single] = grids
  const readable =
    zoomOf(single!) >= PRINT_NOTE_BELOW
      ? single!
      : (grids.find((grid) => zoomOf(grid) >= PRINT_READABLE) ?? largest)
  const isShared = (grid: readonly Rect[]) => areaOf(grid) > areaOf([bounds]) + 1
  // Rather a little smaller than with cards that two sheets have to share.
  const whole = grids.find(
    (grid) => grid.length <= readable.length && zoomOf(grid) >= PRINT_NOTE_BELOW && !isShared(grid),
  )
  const parts = isShared(readable) ? (whole ?? readable) : readable
  const dayLine = noted ? PRINT_FOOT : 0
  const keyApart = zoomOf(parts, dayLine + keyHeight) < zoomOf(parts, dayLine) * (1 - KEY_MAY_TAKE)
  const key = keyApart ? 0 : keyHeight
  // The key and the day may be what leaves the board too small.
  const small = zoomOf(parts, dayLine + key) < PRINT_NOTE_BELOW
  const foot = small ? PRINT_FOOT : dayLine
  return { parts, zoom: zoomOf(parts, foot + key), small, keyApart }
}

const areaOf = (parts: readonly Rect[]) => parts.reduce((sum, { width, height }) => sum + width * height, 0)

/** The zoom at which every part fits its sheet. */
function zoomOf(parts: readonly Rect[], foot = 0): number {
  const room = { width: PRINT_SHEET.width - 2 * PRINT_MARGIN, height: PRINT_SHEET.height - 2 * PRINT_MARGIN }
  return Math.min(
    1,
    ...parts.map(({ width, height }) => Math.min(room.width / width, (room.height - foot) / height)),
  )
}

function partsOf(bounds: Rect, boxes: readonly Rect[], columns: number, rows: number): Rect[] {
  const across = cuts(
    bounds.x,
    bounds.width,
    columns,
    boxes.map(({ x, width }) => ({ from: x, to: x + width })),
  )
  const down = cuts(
    bounds.y,
    bounds.height,
    rows,
    boxes.map(({ y, height }) => ({ from: y, to: y + height })),
  )
  return down.flatMap((y) =>
    across.map((x) => ({ x: x.from, y: y.from, width: x.to - x.from, height: y.to - y.from })),
  )
}

/** A length in so many parts of about the same size. What no cut could spare is whole on both its sides. */
function cuts(start: number, length: number, count: number, spans: readonly Span[]): Span[] {
  const part = length / count
  const seams = Array.from({ length: count - 1 }, (_, index): Span => {
    const at = seam(start + (index + 0.5) * part, part, spans)
    const cut = spans.filter(({ from, to }) => from < at && at < to && to - from < LONG * part)
    return {
      from: Math.min(at, ...cut.map(({ from }) => from)),
      to: Math.max(at, ...cut.map(({ to }) => to)),
    }
  })
  const ends = [...seams.map(({ to }) => to), start + length]
  return ends.map((to, at) => ({ from: seams[at - 1]?.from ?? start, to }))
}

/** Where to cut a length: beside something in its middle third that would else be cut through, or in the middle. */
export function seam(start: number, length: number, spans: readonly Span[]): number {
  const middle = start + length / 2
  const small = spans.filter(({ from, to }) => to - from < LONG * length)
  const isClear = (at: number) => !small.some(({ from, to }) => from < at && at < to)
  const isNearMiddle = (at: number) => Math.abs(at - middle) <= length / 6
  return (
    small
      .flatMap(({ from, to }) => [from, to])
      .filter((at) => isNearMiddle(at) && isClear(at))
      .reduce<number | undefined>(
        (best, at) => (best !== undefined && Math.abs(best - middle) <= Math.abs(at - middle) ? best : at),
        undefined,
      ) ?? middle
  )
}
