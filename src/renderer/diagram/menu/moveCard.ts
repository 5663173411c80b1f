import type { Zone } from '#renderer/geometry/boardLimits.ts'
import { nodeFigure, placementSize } from '#renderer/geometry/cardFigures.ts'
import { freeZonePosition } from '#renderer/geometry/freeSlots.ts'
import { rectCenter } from '#renderer/geometry/rectangles.ts'
import { cardsIn } from '#renderer/model/boards/cardsIn.ts'
import { placedNode } from '#renderer/model/kinds/placements.ts'

import type { EditorParts } from '../editorShell/editorParts.ts'
import { landingAt } from '../landscape/landingAt.ts'

/** Moves a card to a free place in another band. */
export function moveToZone({ diagram, state }: EditorParts, elementId: string, zone: Zone): void {
  const { model, actions } = state
  const card = diagram.kind === 'layer7' ? placedNode(diagram, elementId) : undefined
  const element = model.elements.find(({ id }) => id === elementId)
  if (!card || !element || (card.zone ?? 'landscape') === zone) return

  const figure = nodeFigure(element, zone)
  const others = cardsIn(zone, { model, diagram }, elementId)
  const place = freeZonePosition(zone, figure, others, diagram.geometry ?? {})
  const landing = landingAt(diagram, rectCenter({ ...place, ...placementSize(figure, card) }))
  // A full band gives a place beyond its edge, which is another's.
  const lands = landing.zone === zone ? landing : { zone }
  actions.movePlacements([{ id: elementId, ...place, ...lands }])
}
