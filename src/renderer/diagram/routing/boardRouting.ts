import { closestSides } from '#renderer/geometry/closestSides.ts'
import { drawnPolyline } from '#renderer/geometry/drawnPolyline.ts'
import { type EdgeRoute, routeSides } from '#renderer/geometry/lineRoutes.ts'
import { type Point, type Rect, rectCenter, rectContains, rectHolds } from '#renderer/geometry/rectangles.ts'
import { hoistedEnd } from '#renderer/model/boards/containerBoards.ts'
import type { BoardOfModel } from '#renderer/model/boards/followedRoutes.ts'
import { isFlow } from '#renderer/model/elements/landings.ts'
import { edgeRoutesOf, manualRouteIds } from '#renderer/model/kinds/boardRoutes.ts'
import type { PlacedBox, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { byId } from '#shared/order.ts'

import { drawnRects } from '../items/drawnRects.ts'
import { edgeLabelSize, labelSpotFor } from './labelSpots.ts'
import { routeWithLibavoid } from './routingClient.ts'
import type { TidyResult } from './tidyResult.ts'

/** What becomes of a line that the router does not lead: its stored route stays, or it has none. */
type WhenDeclined = 'clear' | 'keep-stored'

const TITLE = { x: 8, y: 12, letter: 12, height: 4 }

type BoardRouting = Required<Pick<TidyResult, 'edgeRoutes' | 'placements' | 'skipped'>>

interface LinesToRoute extends BoardOfModel {
  readonly whenDeclined?: WhenDeclined
  /** The cards whose lines are routed; without them all are. */
  readonly routeOnlyAt?: ReadonlySet<string>
  /** The lines that keep the routes that they have. */
  readonly preserveRoutesFor?: ReadonlySet<string>
}

/** The answer also holds the routes that stay, since writing it clears every stored route that it does not name. */
export async function routeDiagramEdges({
  model,
  diagram,
  whenDeclined = 'keep-stored',
  routeOnlyAt,
  preserveRoutesFor,
}: LinesToRoute): Promise<BoardRouting> {
  const board = drawnBoard(model, diagram)
  const stored = new Map(edgeRoutesOf(diagram).map((route) => [route.relationId, route]))
  const isAsked = ({ sourceId, targetId }: Relation) =>
    !routeOnlyAt || routeOnlyAt.has(sourceId) || routeOnlyAt.has(targetId)
  const drawn = hoistedLines(model, diagram).toSorted((a, b) => byId(a.id, b.id))
  const relations = drawn.filter(isAsked)

  const wayOf = ({ sourceId, targetId }: Relation, route: EdgeRoute | undefined) => {
    const [source, target] = [board.rectOf(sourceId), board.rectOf(targetId)]
    return source && target ? drawnWay(route, source, target) : undefined
  }
  const isKept = ({ id }: Relation) => stored.has(id) && (preserveRoutesFor?.has(id) ?? false)
  const asked = new Set(relations.filter((relation) => !isKept(relation)))
  const staying = drawn.filter((relation) => !asked.has(relation))

  const names = new Map(diagram.groups?.map(({ id, name }) => [id, name]))
  const { routes, skipped } = await routeWithLibavoid({
    nodes: [...board.cards].map(([id, rect]) => {
      const group = groupContaining(board.groups, rect)
      return { id, rect, ...(group && { group: group.id }) }
    }),
    groups: board.groups.map((box) => ({ ...box, title: titleIn(box, names.get(box.id) ?? '') })),
    ...(board.boundary && { frame: board.boundary }),
    connections: [...asked].map(({ id, sourceId, targetId }) => ({
      id,
      sourceId,
      targetId,
      ...routeSides(stored.get(id)),
    })),
    drawn: staying
      .map((relation) => wayOf(relation, stored.get(relation.id)))
      .filter((way) => way !== undefined),
  })

  const rowOf = (relation: Relation): EdgeRoute | undefined => {
    const { id } = relation
    if (!board.rectOf(relation.sourceId) || !board.rectOf(relation.targetId)) return undefined
    const held = stored.get(id)
    if (isKept(relation)) return held
    const waypoints = routes.get(id)
    if (!waypoints && whenDeclined === 'keep-stored') return held
    return { relationId: id, waypoints: waypoints ?? [], source: 'auto', ...routeSides(held) }
  }
  const rows = new Map(relations.map((relation) => [relation, rowOf(relation)]))
  const ways = new Map(
    drawn.flatMap((relation) => {
      const way = wayOf(relation, rows.get(relation) ?? stored.get(relation.id))
      return way ? [[relation, way] as const] : []
    }),
  )

  const roomFor = labelRooms(board)
  const lines = [...ways.values()]
  const isNumbered = diagram.kind === 'container'
  const labels = [...ways.keys()].flatMap((relation) => {
    const { id } = relation
    const { labelPosition } = rows.get(relation) ?? stored.get(id) ?? {}
    return (!routes.has(id) && chipAt(relation, labelPosition, isNumbered)) || []
  })
  const edgeRoutes = relations.flatMap((relation) => {
    const [row, way] = [rows.get(relation), ways.get(relation)]
    if (!row || !way || !routes.has(relation.id)) return row ?? []
    const room = roomFor(board.rectOf(relation.sourceId)!, board.rectOf(relation.targetId)!)
    const labelPosition = labelSpotFor(relation, way, { ...room, labels, lines }, isNumbered)
    const chip = chipAt(relation, labelPosition, isNumbered)
    if (chip) labels.push(chip)
    return { ...row, ...(labelPosition && { labelPosition }) }
  })
  return { placements: [], edgeRoutes, skipped }
}

/** The core of a group's name, as wide as it is drawn from afar: there is still a lane between it and the cards below. */
export function titleIn({ x, y }: Rect, name: string): Rect {
  return { x: x + TITLE.x, y: y + TITLE.y, width: name.length * TITLE.letter, height: TITLE.height }
}

/** The way on which a line is drawn, as far as its row tells; without bends it is straight where its cards allow. */
function drawnWay(route: EdgeRoute | undefined, source: Rect, target: Rect): readonly Point[] {
  if (route && route.waypoints.length > 0) return drawnPolyline(route.waypoints, source, target, route)
  const { sourceX, sourceY, targetX, targetY } = closestSides(source, target, routeSides(route))
  return [
    { x: sourceX, y: sourceY },
    { x: targetX, y: targetY },
  ]
}

/** The same for a layout, which keeps its cards when their lines cannot be routed. */
export async function routeOrDegrade(
  asked: LinesToRoute,
): Promise<Pick<TidyResult, 'edgeRoutes' | 'routingError' | 'skipped'>> {
  try {
    const { edgeRoutes, skipped } = await routeDiagramEdges(asked)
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
  const byId = recordsById(elements)
  return relations.filter(isFlow).map((relation) => ({
    ...relation,
    sourceId: hoistedEnd(byId, diagram, relation.sourceId),
    targetId: hoistedEnd(byId, diagram, relation.targetId),
  }))
}

/** The room that a line's label takes. */
export function chipAt(relation: Relation, at: Point | undefined, isNumbered = false): Rect | undefined {
  const size = edgeLabelSize(relation, isNumbered)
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
  const rects = drawnRects(diagram, recordsById(model.elements))
  const rectOf = (id: string) => rects.get(id)
  if (diagram.kind !== 'container') {
    return { cards: rects, boundary: undefined, groups: diagram.geometry?.groups ?? [], rectOf }
  }

  const subject = diagram.applicationElementId ?? ''
  const cards = new Map(rects)
  cards.delete(subject)
  return { cards, boundary: rects.get(subject), groups: [], rectOf }
}

/** What labels keep clear of: all cards, the boundary where a line crosses it, and groups that hold no end of the line. */
function labelRooms({ cards, boundary, groups }: DrawnBoard) {
  const rects = [...cards.values()]
  return (source: Rect, target: Rect) => {
    const ends = [groupContaining(groups, source), groupContaining(groups, target)]
    const isWithin = boundary && rectHolds(boundary, source) && rectHolds(boundary, target)
    return {
      groups: groups.filter((group) => !ends.includes(group)),
      endGroups: ends[0] === ends[1] ? [] : ends.filter((group) => group !== undefined),
      cards: boundary && !isWithin ? [...rects, boundary] : rects,
    }
  }
}
