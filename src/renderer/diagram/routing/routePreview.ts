import { type EdgeRoute, routeSource } from '#renderer/geometry/lineRoutes.ts'
import type { Point } from '#renderer/geometry/rectangles.ts'

/** Where a card that is being dragged lies now. */
export interface LiveMove extends Point {
  readonly id: string
}

interface PreviewRequests<Answer> {
  route(moves: readonly LiveMove[]): Promise<Answer>
  onResult(answer: Answer): void
  readonly watchdogMs: number
  onStuck(): void
}

/** Takes the moves of one drag, of which only the latest wait while a request runs. */
export interface RoutePreviewChannel {
  send(moves: readonly LiveMove[]): void
  /** No answer comes after this. */
  stop(): void
}

export function createRoutePreviewChannel<Answer>(requests: PreviewRequests<Answer>): RoutePreviewChannel {
  let queued: readonly LiveMove[] | undefined
  let isRunning = false
  let isOver = false

  const stop = () => {
    isOver = true
    queued = undefined
  }
  const pump = async (): Promise<void> => {
    const moves = queued
    if (isRunning || !moves) return
    queued = undefined
    isRunning = true
    const watchdog = setTimeout(() => {
      if (isOver) return
      stop()
      requests.onStuck()
    }, requests.watchdogMs)
    // A preview that fails is only missing; the routing after the drop tells of its own failure.
    const answer = await requests.route(moves).catch(() => undefined)
    clearTimeout(watchdog)
    isRunning = false
    if (isOver) return
    if (answer !== undefined) requests.onResult(answer)
    await pump()
  }
  return {
    send(moves) {
      if (isOver) return
      queued = moves
      void pump()
    },
    stop,
  }
}

/** Whether a stored route has caught up with its preview, so that nothing jumps when it takes over. */
export function drawsTheSame(stored: EdgeRoute | undefined, preview: EdgeRoute): boolean {
  const waypoints = stored?.waypoints ?? []
  return (
    waypoints.length === preview.waypoints.length &&
    samePoint(stored?.labelPosition, preview.labelPosition) &&
    (waypoints.length === 0 || routeSource(stored) === routeSource(preview)) &&
    waypoints.every((point, i) => samePoint(point, preview.waypoints[i]))
  )
}

function samePoint(one: Point | undefined, other: Point | undefined): boolean {
  return one?.x === other?.x && one?.y === other?.y
}
