import { nodeFigure, placementRect } from '#renderer/geometry/cardFigures.ts'
import { containerBoxes } from '#renderer/geometry/containerBoxes.ts'
import { type EdgeRoute, routeSides } from '#renderer/geometry/lineRoutes.ts'
import { type Point, type Rect, rectCenter, rectContains, rectHolds } from '#renderer/geometry/rectangles.ts'
import { hoistedEnd } from '#renderer/model/boards/containerBoards.ts'
import { isFlow } from '#renderer/model/elements/landings.ts'
import { edgeRoutesOf, manualRouteIds } from '#renderer/model/kinds/boardRoutes.ts'
import type { PlacedBox, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { placedNodes } from '#renderer/model/kinds/placements.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { byId } from '#shared/order.ts'

import { edgeLabelSize, labelSpotFor } from './labelSpots.ts'
import { routeWithLibavoid } from './routingClient.ts'
import type { TidyResult } from './tidyResult.ts'

/** What becomes of a line that the router does not lead: its stored route stays, or it has none. */
export type WhenDeclined = 'clear' | 'keep-stored'

type BoardRouting = Required<Pick<TidyResult, 'edgeRoutes' | 'placements' | 'skipped'>>

/**
 * Routes the lines of a board, or only those between the given cards. The answer also holds the routes that stay, since
 * writing it clears every stored route that it does not name.
 */
export async function routeDiagramEdges(
  model: StoredModel,
  diagram: StoredDiagram,
  whenDeclined: WhenDeclined = 'keep-stored',
  routeOnlyBetween?: ReadonlySet<string>,
  preserveRoutesFor?: ReadonlySet<string>,
): Promise<BoardRouting> {
  const board = drawnBoard(model, diagram)
  const stored = new Map(edgeRoutesOf(diagram).map((route) => [route.relationId, route]))
  const isAsked = (id: string) => !routeOnlyBetween || routeOnlyBetween.has(id)
  const relations = hoistedLines(model, diagram)
    .filter(({ sourceId, targetId }) => isAsked(sourceId) && isAsked(targetId))
    .toSorted((a, b) => byId(a.id, b.id))

  const { routes, skipped } = await routeWithLibavoid({
    nodes: [...board.cards].map(([id, rect]) => {
      const group = groupContaining(board.groups, rect)
      return { id, rect, ...(group && { group: group.id }) }
    }),
    groups: board.groups,
    connections: relations.map(({ id, sourceId, targetId }) => ({
      id,
      sourceId,
      targetId,
      ...routeSides(stored.get(id)),
    })),
  })

  const roomFor = labelRooms(board)
  const chips: Rect[] = []
  const rowOf = (relation: Relation): EdgeRoute | undefined => {
    const { id } = relation
    const [source, target] = [board.rectOf(relation.sourceId), board.rectOf(relation.targetId)]
    if (!source || !target) return undefined
    const held = stored.get(id)
    if (held && preserveRoutesFor?.has(id)) return held

    const waypoints = routes.get(id)
    const automatic = {
      relationId: id,
      waypoints: waypoints ?? [],
      source: 'auto',
      ...routeSides(held),
    } as const
    if (!waypoints) return whenDeclined === 'clear' ? automatic : held
    const { clearOf, gapReferences } = roomFor(source, target)
    const labelPosition = labelSpotFor(relation, source, target, waypoints, clearOf, gapReferences, chips)
    return { ...automatic, ...(labelPosition && { labelPosition }) }
  }
  const edgeRoutes = relations.flatMap((relation) => {
    const row = rowOf(relation)
    const chip = chipAt(relation, row?.labelPosition)
    if (chip) chips.push(chip)
    return row ? [row] : []
  })
  return { placements: [], edgeRoutes, skipped }
}

/** The same for a layout, which keeps its cards when their lines cannot be routed. */
export async function routeOrDegrade(
  ...asked: Parameters<typeof routeDiagramEdges>
): Promise<Pick<TidyResult, 'edgeRoutes' | 'routingError' | 'skipped'>> {
  try {
    const { edgeRoutes, skipped } = await routeDiagramEdges(...asked)
    return { edgeRoutes, skipped }
  } catch (routingError) {
    return { routingError }
  }
}

/** The lines whose routes a tidy keeps. */
export function preservedRouteIds(diagram: StoredDiagram, pinAnchorPoints: boolean): ReadonlySet<string> {
  return pinAnchorPoints ? manualRouteIds(diagram) : new Set()
}

/** The lines that a board may draw, each between the cards at which it ends there. */
export function hoistedLines({ elements, relations }: StoredModel, diagram: StoredDiagram): Relation[] {
  const byId = new Map(elements.map((element) => [element.id, element]))
  return relations.filter(isFlow).map((relation) => ({
    ...relation,
    sourceId: hoistedEnd(byId, diagram, relation.sourceId),
    targetId: hoistedEnd(byId, diagram, relation.targetId),
  }))
}

/** The room that a line's label takes. */
export function chipAt(relation: Relation, at: Point | undefined): Rect | undefined {
  const size = edgeLabelSize(relation)
  return at && size && { x: at.x - size.width / 2, y: at.y - size.height / 2, ...size }
}

/** The group in which the middle of a card lies. */
export function groupContaining(groups: readonly PlacedBox[], rect: Rect): PlacedBox | undefined {
  return groups
    .filter((group) => rectContains(group, rectCenter(rect)))
    .toSorted((a, b) => byId(a.id, b.id))[0]
}

interface DrawnBoard {
  /** What lines are led around, as it is drawn. */
  readonly cards: ReadonlyMap<string, Rect>
  /** The application around the containers of its board; lines run through it. */
  readonly boundary: Rect | undefined
  readonly groups: readonly PlacedBox[]
  rectOf(id: string): Rect | undefined
}

function drawnBoard(model: StoredModel, diagram: StoredDiagram): DrawnBoard {
  const elements = new Map(model.elements.map((element) => [element.id, element]))
  const rects = new Map(
    placedNodes(diagram).flatMap((placement) => {
      const element = elements.get(placement.id)
      if (!element) return []
      return [[placement.id, placementRect(nodeFigure(element, placement.zone), placement)] as const]
    }),
  )
  if (diagram.kind !== 'container') {
    const groups = diagram.geometry?.groups ?? []
    return { cards: rects, boundary: undefined, groups, rectOf: (id) => rects.get(id) }
  }

  const subject = diagram.applicationElementId ?? ''
  const boundary = rects.get(subject)
  rects.delete(subject)
  const cards = containerBoxes(rects)
  return { cards, boundary, groups: [], rectOf: (id) => (id === subject ? boundary : cards.get(id)) }
}

/** What labels keep clear of: all cards, and every group or boundary that does not hold both ends of the line. */
function labelRooms({ cards, boundary, groups }: DrawnBoard) {
  const roomIn = (owner: Rect | undefined) => {
    const gapReferences = groups.filter((group) => group !== owner)
    const border = boundary && boundary !== owner ? [boundary] : []
    return { gapReferences, clearOf: [...gapReferences, ...cards.values(), ...border] }
  }
  const rooms = new Map<Rect | undefined, ReturnType<typeof roomIn>>()
  return (source: Rect, target: Rect) => {
    const group = groupContaining(groups, source)
    const shared = group === groupContaining(groups, target) ? group : undefined
    const isWithin = boundary && rectHolds(boundary, source) && rectHolds(boundary, target)
    const owner = isWithin ? boundary : shared
    const room = rooms.get(owner) ?? roomIn(owner)
    rooms.set(owner, room)
    return room
  }
}
