import type { Connection } from '@xyflow/react'

import { type FixedSides, sidesFromHandles } from '#renderer/geometry/sides.ts'
import { landingGesture } from '#renderer/model/elements/landings.ts'

import type { EditorParts } from '../editorShell/editorParts.ts'

/** The sides that a drawn connection fixes: the one it was led to, and with Alt held also the one it left. */
export function connectedSides(
  { sourceHandle, targetHandle }: Pick<Connection, 'sourceHandle' | 'targetHandle'>,
  withAlt: boolean,
): FixedSides | undefined {
  return sidesFromHandles(withAlt ? { sourceHandle, targetHandle } : { targetHandle })
}

interface MovedEnd {
  readonly lineId: string
  readonly end: 'source' | 'target'
  readonly cardId: string
}

/**
 * On the board of an application its interfaces land on containers. Answers whether that is what the person did by
 * leading an end elsewhere; otherwise the line is an ordinary one.
 */
export function land(
  { state: { model, actions }, diagram }: EditorParts,
  { lineId, end, cardId }: MovedEnd,
): boolean {
  const relation = model.relations.find(({ id }) => id === lineId)
  if (!relation) return false
  const elements = new Map(model.elements.map((element) => [element.id, element]))
  const ends = { sourceId: relation.sourceId, targetId: relation.targetId, [`${end}Id`]: cardId }
  const gesture = landingGesture(diagram, relation, ends, elements)
  switch (gesture.kind) {
    case 'reconnect':
      return false
    case 'land':
      actions.landInterface(gesture.interfaceId, gesture.containerId)
      return true
    case 'move':
      actions.moveLanding(lineId, gesture.containerId)
      return true
    case 'unland':
      actions.removeLanding(lineId)
      return true
    case 'none':
      return true
  }
}
