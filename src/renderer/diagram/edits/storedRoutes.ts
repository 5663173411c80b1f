import {
  clearedRoute,
  type EdgeRoute,
  hasFixedSide,
  hasPlacedContent,
  hasRouteContent,
  routeSides,
  routeSource,
  routeWithSides,
  type SidesPatch,
} from '#renderer/geometry/lineRoutes.ts'
import type { Point } from '#renderer/geometry/rectangles.ts'
import { insertWaypointOnDrawn } from '#renderer/geometry/waypoints.ts'
import { hoistedEnd } from '#renderer/model/boards/containerBoards.ts'
import { routeCommands } from '#renderer/model/boards/routeCommands.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { routeFor } from '#renderer/model/kinds/boardRoutes.ts'
import type { RouteRow, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'

import { drawnRects } from '../items/drawnRects.ts'
import type { BoardEdit, OpenBoard } from './boardEdit.ts'

const POSITION_EPSILON = 0.001

export function edgeRoutesEqual(one: EdgeRoute, other: EdgeRoute): boolean {
  const points = ({ waypoints, labelPosition }: EdgeRoute) => [
    ...waypoints,
    ...(labelPosition ? [labelPosition] : []),
  ]
  const others = points(other)
  return (
    one.relationId === other.relationId &&
    routeSource(one) === routeSource(other) &&
    (one.pinned ?? false) === (other.pinned ?? false) &&
    one.sourceSide === other.sourceSide &&
    one.targetSide === other.targetSide &&
    one.waypoints.length === other.waypoints.length &&
    Boolean(one.labelPosition) === Boolean(other.labelPosition) &&
    points(one).every((point, at) => isNear(point, others[at]!))
  )
}

function isNear(one: Point, other: Point): boolean {
  return Math.abs(one.x - other.x) < POSITION_EPSILON && Math.abs(one.y - other.y) < POSITION_EPSILON
}

/** A bend drawn by hand claims the line: no automatic pass leads it another way, but the others make room for it. */
export function setEdgeRoute(open: OpenBoard, relationId: string, waypoints: readonly Point[]): BoardEdit {
  const stored = routeFor(open.diagram, relationId)
  const route: RouteRow = { ...stored, relationId, waypoints, source: 'manual' }
  return {
    ...stores(open, hasPlacedContent(route) ? route : clearedRoute(route)),
    movesThings: open.diagram.autoRoute === true,
  }
}

/** A new bend where the person pressed on a line, which may be led only on the screen. */
export function addBend(
  open: OpenBoard,
  relationId: string,
  at: Point,
  shown = routeFor(open.diagram, relationId),
): BoardEdit | undefined {
  const { model, diagram } = open
  const elements = recordsById(model.elements)
  const line = recordsById(model.relations).get(relationId)
  if (!line) return undefined
  const rects = drawnRects(diagram, elements)
  const [source, target] = [line.sourceId, line.targetId].map((id) =>
    rects.get(hoistedEnd(elements, diagram, id)),
  )
  if (!source || !target) return undefined
  const bends = insertWaypointOnDrawn(shown?.waypoints ?? [], source, target, at, routeSides(shown))
  return setEdgeRoute(open, relationId, bends)
}

/** Without a position the label finds its own place again. */
export function setEdgeLabelPosition(
  open: OpenBoard,
  relationId: string,
  position?: Point,
  shown = routeFor(open.diagram, relationId),
): BoardEdit {
  const { labelPosition: _before, ...stored } = shown ?? { waypoints: [] }
  const route: RouteRow = { ...stored, relationId, ...(position && { labelPosition: position }) }
  const isHeld = hasPlacedContent(route) || !hasFixedSide(route)
  return stores(open, { ...route, source: isHeld ? 'manual' : 'auto' })
}

/** Keeps a line as it runs, or gives it back to the router. */
export function setRouteSource(
  open: OpenBoard,
  relationId: string,
  source: 'auto' | 'manual',
  shown = routeFor(open.diagram, relationId),
): BoardEdit | undefined {
  const stored = routeFor(open.diagram, relationId)
  if (source === 'manual') return stores(open, { waypoints: [], ...shown, relationId, source, pinned: true })
  if (!stored) return undefined
  const { pinned: _pinned, ...rest } = stored
  return stores(open, { ...rest, source })
}

/** Stores the route if it says something else than the board has. */
export function changedRoute(diagram: StoredDiagram, next: RouteRow): readonly Command[] {
  const stored = routeFor(diagram, next.relationId)
  const isSame = stored ? edgeRoutesEqual(next, stored) : !hasRouteContent(next)
  return isSame ? [] : routeCommands(diagram.id, [next])
}

export function setRouteSides(
  { diagram }: OpenBoard,
  relationId: string,
  sides: SidesPatch,
): BoardEdit | undefined {
  const commands = changedRoute(diagram, routeWithSides(routeFor(diagram, relationId), relationId, sides))
  return commands.length === 0 ? undefined : { commands, movesThings: diagram.autoRoute === true }
}

export function resetEdgeRoute({ diagram }: OpenBoard, relationId: string): BoardEdit {
  return {
    commands: [{ type: 'route.clear', diagramId: diagram.id, relationIds: [relationId] }],
    movesThings: diagram.autoRoute === true,
  }
}

function stores({ diagram }: OpenBoard, route: RouteRow): BoardEdit {
  return { commands: routeCommands(diagram.id, [route]) }
}
