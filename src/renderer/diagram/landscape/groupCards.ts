import type { Point } from '#renderer/geometry/rectangles.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { PaletteSeed } from '../canvas/paletteDrops.ts'
import type { EditorParts } from '../editorShell/editorParts.ts'
import { selectDomainGroup } from '../edits/boardSelection.ts'
import { boxAroundCards, standsInLandscape } from '../edits/boxAroundCards.ts'
import { newDomainGroup } from './newDomainGroup.ts'

/** Draws a new group around those of the cards that stand in the landscape. What lies between them stays out of it. */
export function groupCards(
  { diagram, state, panel }: EditorParts,
  elementIds: readonly string[],
  t: Translate,
): void {
  const members = elementIds.filter((id) => standsInLandscape(diagram, id))
  const box = boxAroundCards({ model: state.model, diagram }, members)
  if (!box) return
  const { group } = newDomainGroup({ diagram, translate: t })
  state.actions.addDomainGroup(group, box, members)
  panel.choose(selectDomainGroup(group.id))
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
