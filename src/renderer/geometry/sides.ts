import type { Point, Rect } from './rectangles.ts'

export type Side = 'top' | 'right' | 'bottom' | 'left'

/** Searches walk the sides in this order, which settles ties. */
export const SIDES: readonly Side[] = ['top', 'right', 'bottom', 'left']
export const HORIZONTAL_SIDES: readonly Side[] = ['top', 'bottom']
export const VERTICAL_SIDES: readonly Side[] = ['left', 'right']

export const NORMALS: Readonly<Record<Side, Point>> = {
  top: { x: 0, y: -1 },
  right: { x: 1, y: 0 },
  bottom: { x: 0, y: 1 },
  left: { x: -1, y: 0 },
}

/** The sides of its cards by which a person made a line leave and enter. */
export interface FixedSides {
  readonly sourceSide?: Side
  readonly targetSide?: Side
}

/** A line between two cards, as far as geometry needs it. */
export interface Connection extends FixedSides {
  readonly id: string
  readonly sourceId: string
  readonly targetId: string
}

/** Whether the side runs along x. */
export function isHorizontalSide(side: Side): boolean {
  return side === 'top' || side === 'bottom'
}

/** The middle of each side. */
export function sideAnchors({ x, y, width, height }: Rect): Record<Side, Point> {
  return {
    top: { x: x + width / 2, y },
    right: { x: x + width, y: y + height / 2 },
    bottom: { x: x + width / 2, y: y + height },
    left: { x, y: y + height / 2 },
  }
}

/** The canvas names a line's ends "left-s" and "left-t": the side, then whether lines start or end there. */
export function sideFromHandleId(handleId: string | null | undefined): Side | undefined {
  const name = handleId?.replace(/-[st]$/, '')
  return SIDES.find((side) => side === name)
}
