import type { Point } from './rectangles.ts'
import type { FixedSides, Side } from './sides.ts'

export const MANUAL_ROUTE_RADIUS = 8
const AUTO_ROUTE_RADIUS = 24

/** How a line runs over a board, as a person drew it or the router worked it out. */
export interface EdgeRoute extends FixedSides {
  readonly relationId: string
  /** The bends from source to target, without the two ends. */
  readonly waypoints: readonly Point[]
  /** The middle of the label; without one the label stands on the drawn line. */
  readonly labelPosition?: Point
  readonly source?: 'auto' | 'manual'
  /** An automatic route that routing keeps. */
  readonly pinned?: true
}

/** A side that is named and undefined is set free; one that is not named stays. */
export interface SidesPatch {
  readonly sourceSide?: Side | undefined
  readonly targetSide?: Side | undefined
}

export function hasFixedSide(route: FixedSides | undefined): boolean {
  return Boolean(route?.sourceSide ?? route?.targetSide)
}

export function hasPlacedContent(route: EdgeRoute): boolean {
  return route.waypoints.length > 0 || Boolean(route.labelPosition) || route.pinned === true
}

/** A row without content says nothing that a board must keep. */
export function hasRouteContent(route: EdgeRoute): boolean {
  return hasPlacedContent(route) || hasFixedSide(route)
}

export function routeSource(route: EdgeRoute | undefined): 'auto' | 'manual' {
  return route?.source === 'auto' ? 'auto' : 'manual'
}

export function isAutoRoute(route: EdgeRoute | undefined): boolean {
  return routeSource(route) === 'auto'
}

export function routeRadius(route: EdgeRoute | undefined): number {
  return isAutoRoute(route) ? AUTO_ROUTE_RADIUS : MANUAL_ROUTE_RADIUS
}

export function routeSides(route: FixedSides | undefined): FixedSides {
  return {
    ...(route?.sourceSide && { sourceSide: route.sourceSide }),
    ...(route?.targetSide && { targetSide: route.targetSide }),
  }
}

/** The route without its bends; the sides that a person fixed stay. */
export function clearedRoute(route: EdgeRoute): EdgeRoute {
  const { relationId } = route
  return {
    relationId,
    waypoints: [],
    ...(hasFixedSide(route) && { source: 'auto', ...routeSides(route) }),
  }
}

export function routeWithSides(
  stored: EdgeRoute | undefined,
  relationId: string,
  patch: SidesPatch,
): EdgeRoute {
  const { sourceSide, targetSide, ...rest } = stored ?? { relationId, waypoints: [], source: 'auto' }
  const sides = { sourceSide, targetSide, ...patch }
  const route = {
    ...rest,
    ...(sides.sourceSide && { sourceSide: sides.sourceSide }),
    ...(sides.targetSide && { targetSide: sides.targetSide }),
  }
  return hasRouteContent(route) ? route : { relationId, waypoints: [] }
}
