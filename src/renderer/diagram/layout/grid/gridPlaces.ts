import type { Point, Size } from '#renderer/geometry/rectangles.ts'

import type { Arrangement } from './arrangement.ts'
import type { GridBoard } from './gridBoard.ts'
import { type Air, gridGaps } from './gridGaps.ts'
import { roomsToRead } from './gridShapes.ts'

/** Most first; less only where a screen then shows the whole board, or a canvas holds it. */
const AIRS: readonly Air[] = [
  ...[0, 4, 8, 12, 16, 20, 24].map((labels) => ({ lane: 12, cards: Math.min(24, 2 * labels), labels })),
  { lane: 8, cards: 24, labels: 24 },
  { lane: 4, cards: 24, labels: 24 },
  { lane: 0, cards: 24, labels: 24 },
  { lane: 0, cards: 34, labels: 24 },
]
/** Labels come no closer only to show a board on a large screen. */
const CLOSEST_LABELS = { laptop: 24, screen: 12 }

/** The middles of all columns, or of all rows, by their number. */
interface Spread {
  readonly air: Air
  readonly middles: ReadonlyMap<number, number>
  readonly length: number
}

/** The middle of each card, in columns and rows that run through the whole board. */
export function gridPlaces(board: GridBoard, arrangement: Arrangement): ReadonlyMap<string, Point> {
  const { cards, room } = board
  const { columnOf, rowOf, grid } = arrangement
  const gaps = gridGaps(board, arrangement)
  const widths = cards.map(({ width }, i) => ({ line: columnOf[i]!, size: width, at: cards[i]!.at.x }))
  const heights = cards.map(({ height }, i) => ({ line: rowOf[i]!, size: height, at: cards[i]!.at.y }))
  const inOrder = (spreads: readonly Spread[], held: readonly Held[]) =>
    grid.isStanding ? leastMovedFirst(spreads, held) : spreads
  const columns = inOrder(
    AIRS.map((air) => spread(widths, air, gaps.columns)),
    widths,
  )
  const rows = inOrder(
    AIRS.map((air) => spread(heights, air, gaps.rows)),
    heights,
  )

  const fitting = ({ width, height }: Size, closestLabels = Infinity) => {
    const fits = (most: number) => (each: Spread) => each.length <= most && each.air.labels <= closestLabels
    const [across, down] = [columns.find(fits(width)), rows.find(fits(height))]
    return across && down && { across, down }
  }
  const { laptop, screen } = roomsToRead(board)
  const { across, down } = fitting(laptop, CLOSEST_LABELS.laptop) ??
    fitting(screen, CLOSEST_LABELS.screen) ??
    fitting(room) ?? { across: closest(columns), down: closest(rows) }
  return new Map(
    cards.map(({ id }, i) => [id, { x: across.middles.get(columnOf[i]!)!, y: down.middles.get(rowOf[i]!)! }]),
  )
}

/** A card in its column or row, and where its middle is now. */
interface Held {
  readonly line: number
  readonly size: number
  readonly at: number
}

/** Columns or rows one after another; what is empty takes no room. */
function spread(
  cards: readonly Held[],
  air: Air,
  gapBetween: (before: number, next: number, air: Air) => number,
): Spread {
  const sizes = new Map<number, number>()
  for (const { line, size } of cards) sizes.set(line, Math.max(size, sizes.get(line) ?? 0))
  const middles = new Map<number, number>()
  let length = 0
  let before: number | undefined
  for (const line of [...sizes.keys()].toSorted((a, b) => a - b)) {
    if (before !== undefined) length += gapBetween(before, line, air)
    middles.set(line, length + sizes.get(line)! / 2)
    length += sizes.get(line)!
    before = line
  }
  return { air, middles, length }
}

/** How far all cards move, beside what most of them do, comes first. */
function leastMovedFirst(spreads: readonly Spread[], cards: readonly Held[]): readonly Spread[] {
  const distances = new Map(
    spreads.map((each) => {
      const moves = cards.map(({ line, at }) => each.middles.get(line)! - at).toSorted((a, b) => a - b)
      const middle = moves[moves.length >> 1]!
      return [each, moves.reduce((sum, move) => sum + Math.abs(move - middle), 0)]
    }),
  )
  return spreads.toSorted((a, b) => distances.get(a)! - distances.get(b)!)
}

function closest(spreads: readonly Spread[]): Spread {
  return spreads.reduce((least, each) => (each.length < least.length ? each : least))
}
