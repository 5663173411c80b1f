import type { Zone } from '#renderer/geometry/boardLimits.ts'
import { nodeFigure, placementRect, placementSize } from '#renderer/geometry/cardFigures.ts'
import { freeSlotIn, freeZonePosition } from '#renderer/geometry/freeSlots.ts'
import { type Rect, rectCenter, rectContains } from '#renderer/geometry/rectangles.ts'
import { rectsIn } from '#renderer/model/boards/followedRoutes.ts'
import { placedNode, placedNodes, type Placement } from '#renderer/model/kinds/placements.ts'

import type { EditorParts } from '../editorShell/editorParts.ts'
import { GROUP_INSET } from '../edits/cardPutDown.ts'
import { landingAt } from '../landscape/landingAt.ts'

/** Moves a card to a free place in another band. */
export function moveToZone(editor: EditorParts, elementId: string, zone: Zone): void {
  const { diagram, state } = editor
  const { card, element } = cardOf(editor, elementId)
  if (!card || !element || (card.zone ?? 'landscape') === zone) return

  const figure = nodeFigure(element, zone)
  const others = cardRects(editor, (other) => other.id !== elementId && (other.zone ?? 'landscape') === zone)
  const place = freeZonePosition(zone, figure, others, diagram.geometry ?? {})
  const landing = landingAt(diagram, rectCenter({ ...place, ...placementSize(figure, card) }))
  // A full band gives a place beyond its edge, which is another's.
  const lands = landing.zone === zone ? landing : { zone }
  state.actions.movePlacements([{ id: elementId, ...place, ...lands }])
}

/** Puts a card into a domain group, where it stands or at a free place in the group; or takes it out of its group. */
export function setDomainGroup(editor: EditorParts, elementId: string, groupId?: string): void {
  const { diagram, state } = editor
  const { actions } = state
  if (diagram.kind !== 'layer7') return
  if (groupId === undefined) {
    actions.setDomainGroup(elementId)
    return
  }
  const { card, element } = cardOf(editor, elementId)
  const box = diagram.geometry?.groups?.find(({ id }) => id === groupId)
  if (!card || !element || !box) return

  const figure = nodeFigure(element, card.zone)
  if (rectContains(box, rectCenter(placementRect(figure, card)))) {
    actions.setDomainGroup(elementId, groupId)
    return
  }
  const members = cardRects(editor, ({ id, group }) => id !== elementId && group === groupId)
  const place = freeSlotIn(box, figure, members, GROUP_INSET)
  actions.movePlacements([{ id: elementId, ...place, zone: 'landscape', group: groupId }])
}

function cardOf({ state, diagram }: EditorParts, elementId: string) {
  return {
    card: diagram.kind === 'layer7' ? placedNode(diagram, elementId) : undefined,
    element: state.model.elements.find(({ id }) => id === elementId),
  }
}

function cardRects({ state, diagram }: EditorParts, isMeant: (card: Placement) => boolean): readonly Rect[] {
  const rectOf = rectsIn(state.model)
  return placedNodes(diagram)
    .filter(isMeant)
    .flatMap((card) => rectOf(card) ?? [])
}
