import {
  expandRect,
  type Point,
  type Rect,
  rectCenter,
  type Size,
  unionRects,
} from '#renderer/geometry/rectangles.ts'
import { isHorizontalSide, type Side } from '#renderer/geometry/sides.ts'
import type { TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'

import type { GridLine } from './grid/gridBoard.ts'
import { READABLE_SIZES } from './grid/gridShapes.ts'
import { layoutGrid } from './grid/layoutGrid.ts'
import { flowOf, gridCard, gridLines } from './gridInputs.ts'
import { DENSITY_SPACING } from './layoutSettings.ts'
import { nearestInRow, type Standing } from './nearestInRow.ts'
import { cardAt, type TidyCard } from './tidyCards.ts'

/** Between the boundary and its containers, as it is drawn. */
const BOUNDARY_PADDING = 56
const EMPTY_BOUNDARY: Rect = { x: 0, y: 0, width: 620, height: 400 }
/** Least room between the boundary and the cards beside it, and around a label there. */
const BESIDE_BOUNDARY = 96
const AROUND_LABEL = 40

/** The board of an application, as it is to be tidied. */
export interface ContainerBoard {
  readonly subject: string | undefined
  /** The containers of the application; without one all cards. */
  readonly inside: readonly TidyCard[]
  readonly around: readonly TidyCard[]
  readonly boundary: Rect
  readonly lines: readonly Relation[]
  readonly options: TidyOptions
}

export interface LaidOutContainers {
  readonly cards: readonly TidyCard[]
  readonly boundary: Rect
}

/** The containers in a grid; what sends to them stands before it, what receives from them behind it. */
export async function containersInGrid(board: ContainerBoard): Promise<LaidOutContainers> {
  const { inside, around, options } = board
  const isUpright = options.direction === 'vertical'
  const [before, behind]: [Side, Side] = isUpright ? ['top', 'bottom'] : ['left', 'right']
  const lines = gridLines(board.lines, [...inside, ...around], true)
  const beside = around.map(({ placement: { id }, size }) => ({
    id,
    ...size,
    side: sends(id, lines) ? before : behind,
  }))
  const spacing = DENSITY_SPACING[options.density]
  const found = (await layoutGrid({
    cards: inside.map(gridCard),
    beside,
    lines,
    spacing,
    flow: flowOf(options),
    around: isUpright ? { width: 0, height: 500 } : { width: 700, height: 0 },
    room: { width: Infinity, height: Infinity },
  }))!
  const places = new Map(found)
  const held = unionRects(inside.map((card) => rectAround(places.get(card.placement.id)!, card.size)))
  const boundary = held ? expandRect(held, BOUNDARY_PADDING) : EMPTY_BOUNDARY
  const centre = rectCenter(boundary)

  for (const side of [before, behind]) {
    const [along, length, across, depth] = isHorizontalSide(side)
      ? (['x', 'width', 'y', 'height'] as const)
      : (['y', 'height', 'x', 'width'] as const)
    const cards = beside.filter((card) => card.side === side)
    const ids = new Set(cards.map(({ id }) => id))
    const labels = lines.flatMap(({ source, target, label }) =>
      label && (ids.has(source) || ids.has(target)) ? [label[depth]] : [],
    )
    const gap = Math.max(BESIDE_BOUNDARY, ...labels.map((label) => label + AROUND_LABEL))
    const wanted = cards.map((card) => {
      const partners = lines.flatMap(({ source, target }) => {
        const at = source === card.id ? found.get(target) : target === card.id ? found.get(source) : undefined
        return at ? [at[along]] : []
      })
      const mean = partners.reduce((sum, at) => sum + at, 0) / partners.length
      return { length: card[length], wanted: partners.length > 0 ? mean : centre[along] }
    })
    const rows = rowsBeside(wanted, spacing, Math.max(boundary[length], READABLE_SIZES[0]![length]))
    let from = gap
    for (const row of rows) {
      for (const { card: at, middle } of row) {
        const card = cards[at]!
        const away = from + card[depth] / 2
        const middleAcross =
          side === before ? boundary[across] - away : boundary[across] + boundary[depth] + away
        places.set(card.id, { [along]: middle, [across]: middleAcross } as unknown as Point)
      }
      from += Math.max(...row.map(({ card }) => cards[card]![depth])) + spacing
    }
  }
  // The boundary stays where it is, so that the board doesn't jump.
  const [dx, dy] = [board.boundary.x - boundary.x, board.boundary.y - boundary.y]
  return {
    boundary: { ...boundary, x: board.boundary.x, y: board.boundary.y },
    cards: [...inside, ...around].map((card) => {
      const { x, y } = rectAround(places.get(card.placement.id)!, card.size)
      return cardAt(card, { x: x + dx, y: y + dy })
    }),
  }
}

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

function rectAround({ x, y }: Point, { width, height }: Size): Rect {
  return { x: x - width / 2, y: y - height / 2, width, height }
}

function sends(id: string, lines: readonly GridLine[]): boolean {
  const sent = lines.filter(({ source }) => source === id).length
  const received = lines.filter(({ target }) => target === id).length
  return sent >= received
}
