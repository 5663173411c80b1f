import { RESIZABLE_ZONES } from '#renderer/geometry/boardLimits.ts'
import { domainGroupForPoint, domainGroupRectMap } from '#renderer/geometry/domainGroups.ts'
import { rectCenter } from '#renderer/geometry/rectangles.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'
import { sheetAround } from '#renderer/model/boards/landscapeSheet.ts'
import { figuresIn } from '#renderer/model/boards/seedPlacement.ts'
import { DEFAULT_TIDY_OPTIONS, type TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { placedNodes } from '#renderer/model/kinds/placements.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { hoistedLines, preservedRouteIds, routeOrDegrade } from '../routing/boardRouting.ts'
import type { TidyResult } from '../routing/tidyResult.ts'
import { carriedRoutes } from './carriedRoutes.ts'
import { layoutGroupInPlace } from './layoutGroupInPlace.ts'
import { boardWith } from './tidiedBoard.ts'
import { cardRect, tidyCards } from './tidyCards.ts'

/**
 * Lays out the cards that lie in one group, whatever group they were in, and leaves the rest of the board alone. Only the
 * landscape grows around a group that then reaches past it.
 */
export async function tidyGroup(
  model: StoredModel,
  diagram: StoredDiagram,
  groupId: string,
  options: TidyOptions = DEFAULT_TIDY_OPTIONS,
): Promise<TidyResult> {
  const boxes = diagram.geometry?.groups ?? []
  const group = boxes.find(({ id }) => id === groupId)
  const rects = domainGroupRectMap(boxes)
  const cards = tidyCards(model, diagram)
  const members = cards.filter(
    (card) =>
      (card.placement.zone ?? 'landscape') === 'landscape' &&
      domainGroupForPoint(rectCenter(cardRect(card)), rects) === groupId,
  )
  const ids = new Set(members.map(({ placement: { id } }) => id))
  const others = [
    ...boxes.filter((box) => box !== group),
    ...cards.filter(({ placement: { id } }) => !ids.has(id)).map(cardRect),
    ...RESIZABLE_ZONES.map((zone) => zoneRect(zone, diagram.geometry ?? {})),
  ]
  const lines = hoistedLines(model, diagram)
  const laid = group && (await layoutGroupInPlace(lines, members, group, options, others))
  if (!laid) return { placements: [], partial: true }

  const box = { ...laid.rect, id: groupId }
  const sheet = sheetAround(diagram, box, figuresIn(model))
  const placements = [...laid.cards.map(({ placement }) => placement), ...(sheet?.moved ?? [])]
  const moved = new Map(placements.map((placement) => [placement.id, placement]))
  const tidied = boardWith(diagram, {
    placements: placedNodes(diagram).map((placement) => moved.get(placement.id) ?? placement),
    domainGroups: boxes.map((each) => (each === group ? box : each)),
    ...sheet?.patch,
  })
  const preserved = preservedRouteIds(diagram, options.pinAnchorPoints)
  const carried = carriedRoutes(model, diagram, tidied, preserved)
  const routed = await routeOrDegrade({
    model,
    diagram: carried.diagram,
    whenDeclined: 'clear',
    routeOnlyAt: new Set(moved.keys()),
    preserveRoutesFor: carried.kept,
  })
  return { placements, domainGroups: [box], ...sheet?.patch, ...routed, partial: true }
}
