import { type EdgeRoute, isAutoRoute } from '#renderer/geometry/lineRoutes.ts'
import { expandRect, type Rect, rectHolds, rectsIntersect } from '#renderer/geometry/rectangles.ts'
import { segmentMeetsRect } from '#renderer/geometry/segments.ts'
import { isSubject } from '#renderer/model/boards/applicationBoundary.ts'
import { type BoardOfModel, rectsIn, routeMeanwhile } from '#renderer/model/boards/followedRoutes.ts'
import { diagramWithRoutes, edgeRoutesOf } from '#renderer/model/kinds/boardRoutes.ts'
import type { RouteRow, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { placedNodes } from '#renderer/model/kinds/placements.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { readOnce } from '#shared/readOnce.ts'

import type { BoardEdge, BoardNode, LineData } from '../items/boardItems.ts'
import { rectOfNode } from '../items/rectOfNode.ts'
import { routeDiagramEdges } from '../routing/boardRouting.ts'
import { cornersOf } from './drawnLines.ts'
import { labelOn, lineWay } from './linePath.ts'

/** A way that was found, and the two cards between which it runs. */
interface Way extends EdgeRoute {
  readonly cards: readonly [source: string, target: string]
}

/** By the id of their line. */
export type Ways = ReadonlyMap<string, Way>

export const NO_WAYS: Ways = new Map()

/** So far under its edge a line is behind a card. */
const UNDER = 4
/** On a larger board to look at every line would hold up whoever works there. */
const MOST_LINES = 1000
/** With more of them nobody has put the board in order yet, and each edit would keep the router busy. */
const MOST_LED = 150

/** A board with its cards and lines as its records alone say. */
export interface PlainBoard {
  readonly model: StoredModel
  readonly diagram: StoredDiagram
  readonly nodes: readonly BoardNode[]
  readonly edges: readonly BoardEdge[]
}

type Cards = ReadonlyMap<string, Rect>

/**
 * Ways around the cards for the lines that would run behind one, where they seem to join it. Bends drawn by hand stay.
 * So does a way that was found before, as long as it is clear: a small change leaves the other lines alone.
 */
export async function waysAroundCards(board: PlainBoard, found: Ways): Promise<Ways> {
  const { diagram, nodes, edges } = board
  if (edges.length > MOST_LINES) return NO_WAYS
  const cards = cardsOf(nodes)
  const byHand = new Set(
    edgeRoutesOf(diagram)
      .filter(isDrawnByHand)
      .map(({ relationId }) => relationId),
  )
  const behind = edges.filter((line) => {
    const { id, source, target, data } = line
    const endsAtSubject = isSubject(diagram, source) || isSubject(diagram, target)
    return !byHand.has(id) && !endsAtSubject && runsBehind(line, data!, cards)
  })
  if (behind.length === 0 || behind.length > MOST_LED) return NO_WAYS

  const isClear = (line: BoardEdge, way: Way | undefined) =>
    way !== undefined &&
    squareOn(way, cards) === way &&
    !runsBehind(line, { ...line.data!, waypoints: way.waypoints }, cards)
  const ways = new Map(
    behind.filter((line) => isClear(line, found.get(line.id))).map(({ id }) => [id, found.get(id)!]),
  )
  const asked = behind.filter(({ id }) => !ways.has(id))
  if (asked.length === 0) return ways.size === found.size ? found : ways

  const led = await routesOf(asked, { ...board, ways, cards })
  for (const line of asked) {
    const way = led.get(line.id)
    if (way && isClear(line, way)) ways.set(line.id, way)
  }
  return ways
}

/** The board with these ways among its routes. Where cards were moved since, the lines still meet them square on. */
export function withWays({ model, diagram }: BoardOfModel, ways: Ways): StoredDiagram {
  if (ways.size === 0) return diagram
  const rectOf = rectsIn(model)
  const cards = new Map(
    placedNodes(diagram).flatMap((card) => {
      const rect = rectOf(card)
      return rect ? [[card.id, rect] as const] : []
    }),
  )
  const square = new Map([...ways].map(([id, way]) => [id, squareOn(way, cards)]))
  const hasChanged = [...ways].some(([id, way]) => way !== square.get(id))
  return diagramWithRoutes(diagram, rowsWith(edgeRoutesOf(diagram))(hasChanged ? square : ways))
}

/** The same list for as long as neither changes: a card that is moved then leaves the other lines as they were drawn. */
const rowsWith = readOnce((stored: readonly RouteRow[]) =>
  readOnce((ways: Ways): readonly RouteRow[] => {
    const rows = new Map(stored.map((route) => [route.relationId, route]))
    for (const [id, { cards: _cards, ...led }] of ways) {
      const held = rows.get(id)
      if (held && isDrawnByHand(held)) continue
      const hasOwnLabel = held && !isAutoRoute(held)
      rows.set(id, hasOwnLabel ? { ...led, ...held, waypoints: led.waypoints } : { ...held, ...led })
    }
    return [...rows.values()]
  }),
)

function isDrawnByHand(route: RouteRow): boolean {
  return route.waypoints.length > 0 && (!isAutoRoute(route) || route.pinned === true)
}

function squareOn(way: Way, cards: Cards): Way {
  const between = way.cards.flatMap((id) => cards.get(id) ?? [])
  const route = routeMeanwhile(way, between)
  return route === way ? way : { ...route, cards: way.cards }
}

/** Leads some lines of a board, apart from all others as these are drawn. */
async function routesOf(
  asked: readonly BoardEdge[],
  { model, diagram, edges, ways, cards }: PlainBoard & { readonly ways: Ways; readonly cards: Cards },
): Promise<Ways> {
  const stored = new Map(edgeRoutesOf(diagram).map((route) => [route.relationId, route]))
  const staying = edges.filter((line) => !asked.includes(line))
  const rows = [
    ...asked.flatMap(({ id }) => stored.get(id) ?? []),
    ...staying.map((line) => ({ relationId: line.id, ...(ways.get(line.id) ?? asDrawn(line, cards)) })),
  ]
  const byId = recordsById(model.relations)
  const { edgeRoutes } = await routeDiagramEdges({
    // A line to a successor is drawn without a relation.
    model: { ...model, relations: edges.map((line) => byId.get(line.id) ?? flowAlong(line)) },
    diagram: diagramWithRoutes(
      { ...diagram, members: diagram.members.filter(({ id }) => cards.has(id)) },
      rows,
    ),
    preserveRoutesFor: new Set(staying.map(({ id }) => id)),
  })
  const led = new Map(edgeRoutes.map((route) => [route.relationId, route]))
  return new Map(
    asked.flatMap(({ id, source, target }) => {
      const route = led.get(id)
      return route ? [[id, { ...route, cards: [source, target] }]] : []
    }),
  )
}

const flowAlong = ({ id, source, target }: BoardEdge): Relation => ({
  id,
  type: 'flow',
  sourceId: source,
  targetId: target,
})

function runsBehind({ source, target }: BoardEdge, data: LineData, cards: Cards): boolean {
  const [from, to] = [cards.get(source), cards.get(target)]
  if (!from || !to) return false
  const points = cornersOf(lineWay(data, from, to).d)
  const [xs, ys] = [points.map(({ x }) => x), points.map(({ y }) => y)]
  const [left, top] = [Math.min(...xs), Math.min(...ys)]
  const around = { x: left, y: top, width: Math.max(...xs) - left, height: Math.max(...ys) - top }
  return boxesOf(cards).some((card) => {
    // A card that holds an end is not in its way.
    if (!rectsIntersect(around, card) || rectHolds(card, from) || rectHolds(card, to)) return false
    const core = expandRect(card, -UNDER)
    return points.some((point, i) => i > 0 && segmentMeetsRect(points[i - 1]!, point, core))
  })
}

const boxesOf = readOnce((cards: Cards) => [...cards.values()])

/** A line with all the corners that only its drawing knows. */
function asDrawn({ source, target, data }: BoardEdge, cards: Cards): Omit<EdgeRoute, 'relationId'> {
  const way = lineWay(data!, cards.get(source)!, cards.get(target)!)
  const corners = cornersOf(way.d).slice(1, -1)
  return { waypoints: corners.length > 0 ? corners : [way.labelAt], labelPosition: labelOn(data!, way) }
}

const cardsOf = readOnce(
  (nodes: readonly BoardNode[]): Cards => new Map(nodes.map((node) => [node.id, rectOfNode(node)])),
)
