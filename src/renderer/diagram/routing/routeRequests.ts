import type { Point } from '#renderer/geometry/rectangles.ts'

import { loadAvoidFrom } from './loadAvoid.ts'
import { routeWithLibavoidInProcess } from './orthogonalRouting.ts'
import type { RoutingInput, SkippedTier } from './routingTypes.ts'

/** What a page sends its routing worker. */
export interface RouteRequest {
  readonly id: number
  readonly input: RoutingInput
  /** Where the page serves the compiled library; it must be there before the first line is routed. */
  readonly library?: string
}

/** What comes back, under the id of the request. */
export type RouteAnswer =
  | {
      readonly id: number
      readonly ok: true
      readonly routes: readonly (readonly [connectionId: string, waypoints: readonly Point[]])[]
      readonly skipped: readonly SkippedTier[]
    }
  | { readonly id: number; readonly ok: false; readonly message: string }

export async function answerTo({ id, input, library }: RouteRequest): Promise<RouteAnswer> {
  if (library !== undefined) loadAvoidFrom(library)
  try {
    const { routes, skipped } = await routeWithLibavoidInProcess(input)
    return { id, ok: true, routes: [...routes], skipped }
  } catch (cause) {
    return { id, ok: false, message: cause instanceof Error ? cause.message : String(cause) }
  }
}
