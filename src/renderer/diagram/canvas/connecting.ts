import type { FinalConnectionState } from '@xyflow/react'

import type { Point, Rect } from '#renderer/geometry/rectangles.ts'
import { isHorizontalSide, type Side, sideFromHandleId, SIDES } from '#renderer/geometry/sides.ts'
import { landingGesture } from '#renderer/model/elements/landings.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'

import type { EditorParts } from '../editorShell/editorParts.ts'
import type { cardAt } from './cardAtPointer.ts'

export interface Drop {
  readonly cardId: string
  /** The side of the card that the end stays on; absent leaves it free. */
  readonly side?: Side
}

interface LetGo {
  readonly screen: Point
  /** The card under the pointer. */
  readonly card: ReturnType<typeof cardAt>
  readonly withAlt: boolean
}

/**
 * What the end of a line was let go on: the card under the pointer, or else one with a handle close by. The canvas
 * itself looks for handles only, and finds one of them from nearly everywhere on a card.
 */
export function droppedOn(
  { isValid, toHandle }: Pick<FinalConnectionState, 'isValid' | 'toHandle'>,
  { screen, card, withAlt }: LetGo,
): Drop | undefined {
  const near = isValid && toHandle ? toHandle : undefined
  const cardId = card?.id ?? near?.nodeId
  if (cardId === undefined) return undefined
  const isByHandle = near?.nodeId === cardId && (withAlt || !card)
  const side = isByHandle ? sideFromHandleId(near.id) : card && sideDroppedOn(card.box, screen)
  return { cardId, ...(side && { side }) }
}

/** How far from a side, as a share of the box, a point still means that side. */
const OUTER_SHARE = 0.25

/** The side of the box that the point is nearest to; none for a point in its middle. */
function sideDroppedOn({ x, y, width, height }: Rect, point: Point): Side | undefined {
  const distances: Record<Side, number> = {
    top: Math.abs(point.y - y),
    right: Math.abs(x + width - point.x),
    bottom: Math.abs(y + height - point.y),
    left: Math.abs(point.x - x),
  }
  const nearest = SIDES.reduce((best, side) => (distances[side] < distances[best] ? side : best))
  const length = isHorizontalSide(nearest) ? height : width
  return distances[nearest] <= OUTER_SHARE * length ? nearest : undefined
}

interface MovedEnd {
  readonly end: 'source' | 'target'
  readonly cardId: string
}

/**
 * On the board of an application its interfaces land on containers. Answers whether that is what the person did by
 * leading an end elsewhere; otherwise the line is an ordinary one.
 */
export function land(
  { state: { model, actions }, diagram }: EditorParts,
  relation: Relation,
  { end, cardId }: MovedEnd,
): boolean {
  const elements = recordsById(model.elements)
  const ends = { sourceId: relation.sourceId, targetId: relation.targetId, [`${end}Id`]: cardId }
  const gesture = landingGesture(diagram, relation, ends, elements)
  switch (gesture.kind) {
    case 'reconnect':
      return false
    case 'land':
      actions.landInterface(gesture.interfaceId, gesture.containerId)
      return true
    case 'move':
      actions.moveLanding(relation.id, gesture.containerId)
      return true
    case 'unland':
      actions.removeLanding(relation.id)
      return true
    case 'none':
      return true
  }
}
