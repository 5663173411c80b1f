import { groupRectAround } from '#renderer/geometry/domainGroups.ts'
import { type Point, type Rect, unionRects } from '#renderer/geometry/rectangles.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'
import { rectsIn } from '#renderer/model/boards/followedRoutes.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { placedNode } from '#renderer/model/kinds/placements.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { PaletteSeed } from '../canvas/paletteDrops.ts'
import type { EditorParts } from '../editorShell/editorParts.ts'
import { selectDomainGroup } from '../edits/boardSelection.ts'
import { newDomainGroup } from './newDomainGroup.ts'

/** Draws a new group around those of the cards that stand in the landscape. */
export function groupCards(
  { diagram, state, panel }: EditorParts,
  elementIds: readonly string[],
  t: Translate,
): void {
  const members = elementIds.filter((id) => standsInLandscape(diagram, id))
  const rectOf = rectsIn(state.model)
  const cards = members.flatMap((id) => rectOf(placedNode(diagram, id)) ?? [])
  const around = groupRectAround(cards)
  if (!around) return
  const box = unionRects([belowBands(around, diagram), ...cards]) ?? around
  const { group } = newDomainGroup({ diagram, translate: t })
  state.actions.addDomainGroup(group, box, members)
  panel.choose(selectDomainGroup(group.id))
}

/** The landscape grows only to the right and below, so that air to the left and above ends at its edge. */
function belowBands(box: Rect, { geometry = { nodes: [] } }: StoredDiagram): Rect {
  const landscape = zoneRect('landscape', geometry)
  const [x, y] = [Math.max(box.x, landscape.x), Math.max(box.y, landscape.y)]
  return { x, y, width: box.x + box.width - x, height: box.y + box.height - y }
}

export function standsInLandscape(diagram: StoredDiagram, id: string): boolean {
  const placement = placedNode(diagram, id)
  return placement !== undefined && (placement.zone ?? 'landscape') === 'landscape'
}

/** Puts a new group down around a point. */
export function addGroupAt(
  { diagram, state }: EditorParts,
  center: Point,
  t: Translate,
  seed?: PaletteSeed,
): void {
  const { group, box } = newDomainGroup({ diagram, center, ...seed, translate: t })
  state.actions.addDomainGroup(group, box)
}
