import {
  type Area,
  areaAround,
  areaHolds,
  areaOf,
  areasMeet,
  type Cell,
  cellsIn,
  movedTo,
  ownArea,
  roomForBorders,
  withCard,
  withoutGaps,
} from './areas.ts'
import type { GridBoard } from './gridBoard.ts'
import { pitchOf, scaleOf } from './gridShapes.ts'

const WAYS = [
  { side: 'right', column: 1, row: 0 },
  { side: 'left', column: -1, row: 0 },
  { side: 'bottom', column: 0, row: 1 },
  { side: 'top', column: 0, row: -1 },
] as const
type Way = (typeof WAYS)[number]

/** The areas with a cell for one card more: a free one, else a new one for which the fewest others have to move. */
export function withRoomFor(board: GridBoard, areas: readonly Area[], card: number): readonly Area[] {
  const { group } = board.cards[card]!
  const free = freeCell(areas, group)
  if (free) return withCard(areas, group, card, free)

  const ways = WAYS.map((way) => {
    const grown = grownBy(areas, group, card, way)
    return { grown, cost: sizeOf(board, grown) * (1 + movedShare(board, areas, grown, way)) }
  })
  return ways.reduce((best, way) => (way.cost < best.cost ? way : best)).grown
}

/** In the group, or for a card in none between all areas. */
function freeCell(areas: readonly Area[], group: string | undefined): Cell | undefined {
  if (areas.length === 0) return { column: 0, row: 0 }
  const own = ownArea(areas, group)
  const taken = own ? [...own.seats.values()].map((cell) => areaOf(group, new Map([[0, cell]]))) : areas
  return cellsIn(own ?? areaAround(areas)).find((cell) => !taken.some((area) => areaHolds(area, cell)))
}

/** The group of the card, or else the board, with another row or column on this side. */
function grownBy(areas: readonly Area[], group: string | undefined, card: number, way: Way): readonly Area[] {
  const own = ownArea(areas, group)
  const { left, right, top, bottom } = own ?? areaAround(areas)
  const cell = {
    right: { column: right + 1, row: top },
    left: { column: left - 1, row: top },
    bottom: { column: left, row: bottom + 1 },
    top: { column: left, row: top - 1 },
  }[way.side]
  const grown = areaOf(group, new Map(own?.seats).set(card, cell))
  const others = areas.filter((area) => area !== own)
  const inTheWay = areasInTheWay(others, grown, way)
  const rest = areas.map((area) => (inTheWay.includes(area) ? shifted(area, way) : area))
  return withoutGaps(withCard(rest, group, card, cell))
}

/** Beside a group those that it would cover, and they in their turn; above and below it whole rows. */
function areasInTheWay(areas: readonly Area[], grown: Area, way: Way): readonly Area[] {
  if (way.side === 'bottom') return areas.filter(({ top }) => top >= grown.bottom)
  if (way.side === 'top') return areas.filter(({ bottom }) => bottom <= grown.top)
  const found: Area[] = []
  const covering = [grown]
  for (const cover of covering) {
    for (const area of areas) {
      if (found.includes(area) || !areasMeet(area, cover)) continue
      found.push(area)
      covering.push(shifted(area, way))
    }
  }
  return found
}

function shifted(area: Area, way: Way): Area {
  return movedTo(area, ({ column, row }) => ({ column: column + way.column, row: row + way.row }))
}

/** How many times the board is then larger than a screen; endlessly where no canvas can hold it. */
export function sizeOf(board: GridBoard, areas: readonly Area[]): number {
  const pitch = pitchOf(board)
  const { right, bottom } = areaAround(areas)
  const borders = Array.from({ length: bottom }, (_, row) => roomForBorders(areas, row, row + 1))
  const width = (right + 1) * pitch.width
  const height = (bottom + 1) * pitch.height + borders.reduce((sum, each) => sum + each, 0)
  const isHeld = width <= board.room.width && height <= board.room.height
  return isHeld ? scaleOf(board, { width, height }) : Infinity
}

/** The share of the cards that don't go where most go. Those beside a board keep to its sides. */
function movedShare(board: GridBoard, before: readonly Area[], after: readonly Area[], way: Way): number {
  const isWider = way.column !== 0
  const lineOf = (areas: readonly Area[]) =>
    new Map(
      areas.flatMap(({ seats }) =>
        [...seats].map(([card, { column, row }]) => [card, isWider ? column : row]),
      ),
    )
  const is = lineOf(after)
  const [old, next] = [areaAround(before), areaAround(after)]
  const growth = isWider ? next.right - old.right : next.bottom - old.bottom
  const [first, last] = isWider ? ['left', 'right'] : ['top', 'bottom']
  const steps = [
    ...[...lineOf(before)].map(([card, line]) => is.get(card)! - line),
    ...board.beside.flatMap(({ side }) => (side === first ? [0] : side === last ? [growth] : [])),
  ]
  const stay = steps.filter((step) => step === 0).length
  return Math.min(stay, steps.length - stay) / steps.length
}
