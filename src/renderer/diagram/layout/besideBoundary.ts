import { type Point, type Rect, rectCenter } from '#renderer/geometry/rectangles.ts'
import { isHorizontalSide, type Side } from '#renderer/geometry/sides.ts'

import type { GridBoard, GridLine } from './grid/gridBoard.ts'
import { READABLE_SIZES } from './grid/gridShapes.ts'
import { nearestInRow, type Standing } from './nearestInRow.ts'

/** Least room between the boundary and the cards beside it, and around a label there. */
const BESIDE_BOUNDARY = 96
const AROUND_LABEL = 40

interface Board extends Pick<GridBoard, 'beside' | 'lines' | 'spacing'> {
  readonly boundary: Rect
  /** The middles of the cards in the boundary. */
  readonly inside: ReadonlyMap<string, Point>
}

/** The middles of the cards on one side of a boundary, each near those in it that it has lines with. */
export function besideBoundary(
  { boundary, inside, beside, lines, spacing }: Board,
  side: Side,
): ReadonlyMap<string, Point> {
  const isRow = isHorizontalSide(side)
  const [along, length, across, depth] = isRow
    ? (['x', 'width', 'y', 'height'] as const)
    : (['y', 'height', 'x', 'width'] as const)
  const cards = beside.filter((card) => card.side === side)
  const wanted = cards.map((card) => {
    const partners = partnersOf(card.id, lines).flatMap((id) => inside.get(id)?.[along] ?? [])
    const mean = partners.reduce((sum, at) => sum + at, 0) / partners.length
    return { length: card[length], wanted: partners.length > 0 ? mean : rectCenter(boundary)[along] }
  })
  const rows = rowsBeside(wanted, spacing, Math.max(boundary[length], READABLE_SIZES[0]![length]))

  const labels = cards.flatMap(({ id }) =>
    lines.flatMap(({ source, target, label }) =>
      label && (source === id || target === id) ? [label[depth]] : [],
    ),
  )
  const places = new Map<string, Point>()
  let from = Math.max(BESIDE_BOUNDARY, ...labels.map((label) => label + AROUND_LABEL))
  for (const row of rows) {
    for (const { card: at, middle } of row) {
      const card = cards[at]!
      const away = from + card[depth] / 2
      const isBefore = side === 'top' || side === 'left'
      const apart = isBefore ? boundary[across] - away : boundary[across] + boundary[depth] + away
      places.set(card.id, isRow ? { x: middle, y: apart } : { x: apart, y: middle })
    }
    from += Math.max(...row.map(({ card }) => cards[card]![depth])) + spacing
  }
  return places
}

/** The cards at the other ends of its lines. */
const partnersOf = (id: string, lines: readonly GridLine[]) =>
  lines.flatMap(({ source, target }) => (source === id ? [target] : target === id ? [source] : []))

/**
 * The cards of one side in as many rows as keep them within the length. A card of the second row stands between two of
 * the first, where its lines pass.
 */
function rowsBeside(cards: readonly Standing[], gap: number, most: number) {
  const taken = cards.reduce((sum, { length }) => sum + length + gap, -gap)
  const count = Math.max(1, Math.ceil(taken / most))
  const longest = Math.max(...cards.map(({ length }) => length))
  const share = (longest + gap) / count - gap
  const middles = nearestInRow(count === 1 ? cards : cards.map((card) => ({ ...card, length: share })), gap)
  const inOrder = middles.map((middle, card) => ({ card, middle })).toSorted((a, b) => a.middle - b.middle)
  return Array.from({ length: Math.min(count, cards.length) }, (_, row) =>
    inOrder.filter((_card, i) => i % count === row),
  )
}
