import { groupRectAround } from '#renderer/geometry/domainGroups.ts'
import type { Point } from '#renderer/geometry/rectangles.ts'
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
  const box = groupRectAround(members.flatMap((id) => rectOf(placedNode(diagram, id)) ?? []))
  if (!box) return
  const { group } = newDomainGroup({ diagram, translate: t })
  state.actions.addDomainGroup(group, box, members)
  panel.choose(selectDomainGroup(group.id))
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
