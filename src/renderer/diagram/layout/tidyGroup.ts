import { domainGroupForPoint, domainGroupRectMap } from '#renderer/geometry/domainGroups.ts'
import { rectCenter } from '#renderer/geometry/rectangles.ts'
import { sheetAround } from '#renderer/model/boards/landscapeSheet.ts'
import { figuresIn } from '#renderer/model/boards/seedPlacement.ts'
import { DEFAULT_TIDY_OPTIONS, type TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { type Placement, placedNodes } from '#renderer/model/kinds/placements.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { hoistedLines, preservedRouteIds, routeOrDegrade } from '../routing/boardRouting.ts'
import type { TidyResult } from '../routing/tidyResult.ts'
import { carriedRoutes } from './carriedRoutes.ts'
import { groupOnSheet } from './groupOnSheet.ts'
import { boardWith } from './tidiedBoard.ts'
import { cardRect, isInLandscape, type TidyCard, tidyCards } from './tidyCards.ts'

/**
 * Lays out the cards that lie in one group, whatever group they were in, and leaves the rest of the board alone, also the
 * groups inside it. Only where there is no room for them the groups and cards beside them step aside, and the landscape
 * grows. It fails where the largest landscape has no room for that.
 */
export async function tidyGroup(
  model: StoredModel,
  diagram: StoredDiagram,
  groupId: string,
  options: TidyOptions = DEFAULT_TIDY_OPTIONS,
): Promise<TidyResult> {
  const { geometry = { nodes: [] } } = diagram
  const { groups: boxes = [] } = geometry
  const rects = domainGroupRectMap(boxes)
  const cards = tidyCards(model, diagram)
  const members = cards.filter(
    (card) => isInLandscape(card) && domainGroupForPoint(rectCenter(cardRect(card)), rects) === groupId,
  )
  const ids = new Set(members.map(({ placement: { id } }) => id))
  const beside = cards.filter(({ placement: { id } }) => !ids.has(id))
  const lines = hoistedLines(model, diagram)
  const group = boxes.find(({ id }) => id === groupId)
  const laid = group && (await groupOnSheet({ group, members, beside, lines, geometry, options }))
  if (!laid) return { placements: [], partial: true }

  const { domainGroups, held, gaveWay } = laid
  const sheet = sheetAround(diagram, held, figuresIn(model))
  const placements = [...laid.cards.map(({ placement }) => placement), ...(sheet?.moved ?? [])]
  const moved = new Map(placements.map((placement) => [placement.id, placement]))
  const boxOf = new Map(domainGroups.map((each) => [each.id, each]))
  const tidied = boardWith(diagram, {
    placements: placedNodes(diagram).map((placement) => moved.get(placement.id) ?? placement),
    domainGroups: boxes.map((each) => boxOf.get(each.id) ?? each),
    ...sheet?.patch,
  })
  const preserved = new Set([
    ...preservedRouteIds(diagram, options.pinAnchorPoints),
    ...linesAside(lines, beside, moved),
  ])
  const carried = carriedRoutes(model, diagram, tidied, preserved)
  const routed = await routeOrDegrade({
    model,
    diagram: carried.diagram,
    whenDeclined: 'clear',
    // What steps aside may come to stand in the way of any line.
    ...(!gaveWay && { routeOnlyAt: new Set(moved.keys()) }),
    preserveRoutesFor: carried.kept,
  })
  return { placements, domainGroups, ...sheet?.patch, ...routed, partial: true }
}

/** The lines between cards that stay, or that step aside together. */
function linesAside(
  lines: readonly Relation[],
  cards: readonly TidyCard[],
  moved: ReadonlyMap<string, Placement>,
): readonly string[] {
  const steps = new Map(
    cards.map(({ placement: { id, x, y } }) => {
      const now = moved.get(id) ?? { x, y }
      return [id, `${Math.round(now.x - x)} ${Math.round(now.y - y)}`]
    }),
  )
  return lines
    .filter(({ sourceId, targetId }) => steps.has(sourceId) && steps.get(sourceId) === steps.get(targetId))
    .map(({ id }) => id)
}
