import { byId } from '#shared/order.ts'

import { closestSides } from './closestSides.ts'
import type { Point, Rect } from './rectangles.ts'
import { type Connection, isHorizontalSide, type Side, sideAnchors } from './sides.ts'

/** Room kept free at each corner of a side, and the share of the side that it may take at most. */
const SIDE_MARGIN = 16
const SIDE_MARGIN_SHARE = 0.15

export interface EdgeAnchors {
  readonly sourcePosition: Side
  readonly sourceX: number
  readonly sourceY: number
  readonly targetPosition: Side
  readonly targetX: number
  readonly targetY: number
}

interface SideEnd {
  /** The line's. */
  readonly id: string
  readonly cardId: string
  readonly rect: Rect
  readonly side: Side
  /** The middle of the side on which the other end lies. */
  readonly other: Point
}

/** Where lines without bends meet their cards, spread where they share a side. A line that lacks a card is left out. */
export function assignEdgeAnchors(
  edges: readonly Connection[],
  rectById: ReadonlyMap<string, Rect>,
): Map<string, EdgeAnchors> {
  const lines = edges.flatMap((edge) => {
    const source = rectById.get(edge.sourceId)
    const target = rectById.get(edge.targetId)
    return source && target ? [endsOf(edge, source, target)] : []
  })
  const slots = slotsOf(lines.flatMap(({ source, target }) => [source, target]))

  return new Map(
    lines.map(({ source, target }) => {
      const from = slots.get(source)!
      const to = slots.get(target)!
      const anchors = {
        sourcePosition: source.side,
        sourceX: from.x,
        sourceY: from.y,
        targetPosition: target.side,
        targetX: to.x,
        targetY: to.y,
      }
      return [source.id, anchors]
    }),
  )
}

/** The place of end i of n on one side of a card. */
export function slotAnchor(rect: Rect, side: Side, i: number, n: number): Point {
  const length = isHorizontalSide(side) ? rect.width : rect.height
  const margin = Math.min(SIDE_MARGIN, SIDE_MARGIN_SHARE * length)
  const along = margin + ((length - 2 * margin) * (i + 1)) / (n + 1)
  const middle = sideAnchors(rect)[side]
  return isHorizontalSide(side) ? { x: rect.x + along, y: middle.y } : { x: middle.x, y: rect.y + along }
}

function endsOf(edge: Connection, sourceRect: Rect, targetRect: Rect): { source: SideEnd; target: SideEnd } {
  const choice = closestSides(sourceRect, targetRect, edge)
  return {
    source: {
      id: edge.id,
      cardId: edge.sourceId,
      rect: sourceRect,
      side: choice.sourcePosition,
      other: { x: choice.targetX, y: choice.targetY },
    },
    target: {
      id: edge.id,
      cardId: edge.targetId,
      rect: targetRect,
      side: choice.targetPosition,
      other: { x: choice.sourceX, y: choice.sourceY },
    },
  }
}

/** Ends on one side stand in the order of the places that their lines go to, so that the lines do not cross. */
function slotsOf(ends: readonly SideEnd[]): Map<SideEnd, Point> {
  const shared = new Map<string, SideEnd[]>()
  for (const end of ends) {
    const key = `${end.side} ${end.cardId}`
    const held = shared.get(key)
    if (held) held.push(end)
    else shared.set(key, [end])
  }

  const goal = ({ side, other }: SideEnd) => (isHorizontalSide(side) ? other.x : other.y)
  return new Map(
    [...shared.values()].flatMap((side) =>
      side
        .toSorted((a, b) => goal(a) - goal(b) || byId(a.id, b.id))
        .map((end, i) => [end, slotAnchor(end.rect, end.side, i, side.length)] as const),
    ),
  )
}
