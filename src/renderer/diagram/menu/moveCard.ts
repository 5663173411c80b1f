import type { Zone } from '#renderer/geometry/boardLimits.ts'
import { nodeFigure, placementSize } from '#renderer/geometry/cardFigures.ts'
import { freeZonePosition } from '#renderer/geometry/freeSlots.ts'
import { rectCenter } from '#renderer/geometry/rectangles.ts'
import { placedNode } from '#renderer/model/kinds/placements.ts'

import { occupiedRects } from '../landscape/newDomainGroup.ts'
import type { BoardMenu } from './boardMenu.ts'

/** Moves a card to a free place in another band. */
export function moveToZone({ editor, kind }: BoardMenu, elementId: string, zone: Zone): void {
  const { diagram, state } = editor
  const card = diagram.kind === 'layer7' ? placedNode(diagram, elementId) : undefined
  const element = state.model.elements.find(({ id }) => id === elementId)
  if (!card || !element || (card.zone ?? 'landscape') === zone) return

  const figure = nodeFigure(element, zone)
  const others = occupiedRects(editor, elementId, (other) => (other.zone ?? 'landscape') === zone)
  const place = freeZonePosition(zone, figure, others, diagram.geometry ?? {})
  const landing = kind.resolveDrop?.(elementId, rectCenter({ ...place, ...placementSize(figure, card) }))
  // A full band gives a place beyond its edge, which is another's.
  const lands = landing?.zone === zone ? landing : { zone }
  state.actions.movePlacements([{ id: elementId, ...place, ...lands }])
}
