import { clamp, type Size } from '#renderer/geometry/rectangles.ts'

import { MOST_SCALE } from '../../routing/labelSpots.ts'
import { type Area, roomForBorders, withCard } from './areas.ts'
import type { Arrangement } from './arrangement.ts'
import type { GridBoard } from './gridBoard.ts'
import { columnGap, roomForLabel, rowGap } from './gridShapes.ts'

/** How much room is left between columns and rows. */
export interface Air {
  /** What each further line takes in a lane. */
  readonly lane: number
  /** How much closer cards and labels stand than they should. */
  readonly cards: number
  readonly labels: number
}

/** So many lines find room between columns, rows and shelves as they are. */
const FREE_LANES = { columns: 2, rows: 2, shelves: 3 }
/** So many times smaller than on a large screen is a board in a small window. */
const IN_SMALL_WINDOW = 1.3

/** What a column or row needs between itself and the one before it, which may not be its neighbour where none is held. */
export function gridGaps(board: GridBoard, arrangement: Arrangement) {
  const { cards, spacing } = board
  const { columnOf, rowOf } = arrangement
  const labels = labelsBetween(board, arrangement)
  const lanes = arrangement.lanes()
  const areas = cards.reduce<readonly Area[]>(
    (held, { group }, card) => withCard(held, group, card, { column: columnOf[card]!, row: rowOf[card]! }),
    [],
  )
  const hasBorder = (before: number, next: number) =>
    areas.some(({ group, left, right }) => group !== undefined && (right === before || left === next))

  return {
    columns(before: number, next: number, air: Air): number {
      const least = columnGap(spacing) - (hasBorder(before, next) ? 0 : air.cards)
      const further = Math.max(0, (lanes.columns[next] ?? 0) - FREE_LANES.columns)
      return Math.max(least, (labels.columns[before] ?? 0) - air.labels) + air.lane * further
    },
    rows(before: number, next: number, air: Air): number {
      const least = rowGap(spacing) - air.cards / 2
      const borders = roomForBorders(areas, before, next)
      const free = borders > 0 ? FREE_LANES.shelves : FREE_LANES.rows
      const further = Math.max(0, (lanes.rows[next] ?? 0) - free)
      return Math.max(least, (labels.rows[before] ?? 0) - air.labels) + borders + air.lane * further
    },
  }
}

/** How far apart labels between neighbours hold two columns or rows, by the first of the two. */
function labelsBetween({ cards, lines, proportion }: GridBoard, { columnOf, rowOf, grid }: Arrangement) {
  // On the screen labels stay as large as they are when the whole board is shown.
  const scale = proportion === undefined ? clamp(grid.scale * IN_SMALL_WINDOW, 1, MOST_SCALE) : 1
  const indexes = new Map(cards.map(({ id }, i) => [id, i]))
  const [columns, rows]: [number[], number[]] = [[], []]
  const hold = (gaps: number[], at: number, label: Size, length: keyof Size) => {
    gaps[at] = Math.max(gaps[at] ?? 0, roomForLabel(label[length], scale))
  }
  for (const { source, target, label } of lines) {
    const [from, to] = [indexes.get(source), indexes.get(target)]
    if (from === undefined || to === undefined || !label) continue
    const [wide, high] = [columnOf[to]! - columnOf[from]!, rowOf[to]! - rowOf[from]!]
    if (high === 0 && Math.abs(wide) === 1)
      hold(columns, Math.min(columnOf[from]!, columnOf[to]!), label, 'width')
    if (wide === 0 && Math.abs(high) === 1) hold(rows, Math.min(rowOf[from]!, rowOf[to]!), label, 'height')
  }
  return { columns, rows }
}
