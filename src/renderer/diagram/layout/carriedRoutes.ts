import { placementRect } from '#renderer/geometry/cardFigures.ts'
import { drawnPolyline } from '#renderer/geometry/drawnPolyline.ts'
import { followNodeMove } from '#renderer/geometry/followNodeMove.ts'
import { withLabelAlong } from '#renderer/geometry/labelAlong.ts'
import { isAutoRoute } from '#renderer/geometry/lineRoutes.ts'
import { expandRect, type Point, type Rect, rectContains } from '#renderer/geometry/rectangles.ts'
import type { Side } from '#renderer/geometry/sides.ts'
import { routeMeanwhile } from '#renderer/model/boards/followedRoutes.ts'
import { figuresIn } from '#renderer/model/boards/seedPlacement.ts'
import { diagramWithRoutes, edgeRoutesOf } from '#renderer/model/kinds/boardRoutes.ts'
import type { RouteRow, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { placedNodes } from '#renderer/model/kinds/placements.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { hoistedLines } from '../routing/boardRouting.ts'
import { pathHitsObstacles } from '../routing/ways.ts'

/** A bend so near to a card of its line would turn the line back on itself. */
const LEAST_LEG = 8

interface Carried {
  readonly diagram: StoredDiagram
  /** The lines that keep their shape; the others have to be led anew. */
  readonly kept: ReadonlySet<string>
}

/** Takes lines that were drawn by hand along to where a layout has put their cards. */
export function carriedRoutes(
  model: StoredModel,
  before: StoredDiagram,
  after: StoredDiagram,
  preserved: ReadonlySet<string>,
): Carried {
  const relations = new Map(hoistedLines(model, before).map((relation) => [relation.id, relation]))
  const [was, is] = [rectsOn(model, before), rectsOn(model, after)]
  const kept = new Set<string>()
  const rows = edgeRoutesOf(before).map((route) => {
    const { sourceId = '', targetId = '' } = relations.get(route.relationId) ?? {}
    const [from, to] = [was.get(sourceId), was.get(targetId)]
    const [source, target] = [is.get(sourceId), is.get(targetId)]
    if (!from || !to || !source || !target) return route
    if (!preserved.has(route.relationId)) return withoutDetour(route, source, target)

    const moved = carry(route, [from, source], [to, target])
    const turnsBack = [source, target].some((card) =>
      moved.waypoints.some((bend) => rectContains(expandRect(card, LEAST_LEG), bend)),
    )
    if (turnsBack && moved !== route) return route
    // Who drew it crooked wants it so.
    const wasSquare = routeMeanwhile(route, [from, to]) === route
    const led = wasSquare ? routeMeanwhile(moved, [source, target]) : moved
    const carried = withLabelAlong(led, [source, target], route, [from, to])
    const passes = { sourceId, targetId, subject: after.applicationElementId }
    if (runsThrough(carried, is, passes) && !runsThrough(route, was, passes)) return route
    kept.add(route.relationId)
    return carried
  })
  return { diagram: diagramWithRoutes(after, rows), kept }
}

/** A fixed side goes where the other card lies behind it: the line would have to lead around its own card. */
function withoutDetour(route: RouteRow, source: Rect, target: Rect): RouteRow {
  if (!isAutoRoute(route) || route.pinned) return route
  const { sourceSide, targetSide, ...free } = route
  return {
    ...free,
    ...(sourceSide && !isBehind(source, sourceSide, target) && { sourceSide }),
    ...(targetSide && !isBehind(target, targetSide, source) && { targetSide }),
  }
}

function isBehind(card: Rect, side: Side, other: Rect): boolean {
  switch (side) {
    case 'top':
      return other.y >= card.y + card.height
    case 'bottom':
      return other.y + other.height <= card.y
    case 'left':
      return other.x >= card.x + card.width
    case 'right':
      return other.x + other.width <= card.x
  }
}

/** Through a card at which it does not end; the subject of a board only frames the others. */
function runsThrough(
  route: RouteRow,
  cards: ReadonlyMap<string, Rect>,
  { sourceId, targetId, subject }: { sourceId: string; targetId: string; subject: string | undefined },
): boolean {
  const drawn = drawnPolyline(route.waypoints, cards.get(sourceId)!, cards.get(targetId)!, route)
  const others = [...cards].filter(([id]) => id !== sourceId && id !== targetId && id !== subject)
  return (
    pathHitsObstacles(
      drawn,
      others.map(([, rect]) => rect),
    ) > 0
  )
}

type Move = readonly [from: Rect, to: Rect]

/** As a whole as far as both ends went alike, and each end the rest of its way with its card. */
function carry(route: RouteRow, source: Move, target: Move): RouteRow {
  const [one, other] = [source, target].map(([from, to]) => ({ x: to.x - from.x, y: to.y - from.y }))
  if (!one || !other || (!one.x && !one.y && !other.x && !other.y)) return route
  const shared = { x: Math.round((one.x + other.x) / 2), y: Math.round((one.y + other.y) / 2) }
  const along = <P extends Point>(point: P): P => ({ ...point, x: point.x + shared.x, y: point.y + shared.y })

  const { waypoints, labelPosition } = route
  const whole = {
    ...route,
    waypoints: waypoints.map(along),
    ...(labelPosition && { labelPosition: along(labelPosition) }),
  }
  const begun = followNodeMove(whole, along(source[0]), source[1], true)
  return followNodeMove(begun, along(target[0]), target[1], false)
}

function rectsOn(model: StoredModel, diagram: StoredDiagram): Map<string, Rect> {
  const figureOf = figuresIn(model)
  return new Map(
    placedNodes(diagram).flatMap((card) => {
      const figure = figureOf(card.id, card.zone)
      return figure ? [[card.id, placementRect(figure, card)] as const] : []
    }),
  )
}
