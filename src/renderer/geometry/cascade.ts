import { NODE_SIZES, type NodeFigure } from './cardFigures.ts'
import type { Point, Rect } from './rectangles.ts'

export const CASCADE_GAP_X = 18
export const CASCADE_GAP_Y = 16

/** Between a card that is moved aside and those around it. */
export const AIR_AROUND = 12

/** Room kept inside the edges of an area. */
export const ZONE_INSET: Point = { x: 28, y: 28 }

/** Room kept inside a band, whose name stays legible above its first card also when the board is drawn small. */
export const BAND_INSET: Point = { x: 28, y: 40 }

/** Room kept inside the box of a domain group, below its name. */
export const GROUP_INSET: Point = { x: 24, y: 36 }

/** Place number `index` for cards set in rows; past the area's last row it goes on below the area. */
export function cascadeSlot(area: Rect, figure: NodeFigure, index: number, inset = ZONE_INSET): Point {
  const { width, height } = NODE_SIZES[figure]
  const perRow = slotsPerRow(area, figure, inset)
  return {
    x: area.x + inset.x + (index % perRow) * (width + CASCADE_GAP_X),
    y: area.y + inset.y + Math.floor(index / perRow) * (height + CASCADE_GAP_Y),
  }
}

/** How many places of the cascade the area holds. */
export function slotsIn(area: Rect, figure: NodeFigure, inset = ZONE_INSET): number {
  const { height } = NODE_SIZES[figure]
  const usable = Math.max(area.height - 2 * inset.y, height)
  const rows = Math.max(1, Math.floor((usable + CASCADE_GAP_Y) / (height + CASCADE_GAP_Y)))
  return slotsPerRow(area, figure, inset) * rows
}

function slotsPerRow(area: Rect, figure: NodeFigure, inset: Point): number {
  const { width } = NODE_SIZES[figure]
  const usable = Math.max(area.width - 2 * inset.x, width)
  return Math.max(1, Math.floor(usable / (width + CASCADE_GAP_X)))
}
