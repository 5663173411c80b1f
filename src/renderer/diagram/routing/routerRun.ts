import type { Avoid, Connector, Freed, Router } from 'libavoid-js'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { NORMALS, type Side } from '#renderer/geometry/sides.ts'

import { type LineEnd, type Obstacle, type RoutingTier } from './tiers.ts'
import { startedAt, type Way, withoutIdlePoints } from './ways.ts'

/** How far lines keep from obstacles, and from one another where there is room. */
const ROUTE_CLEARANCE = 16
const IDEAL_NUDGING_DISTANCE = 32
/** By this a line still comes between two cards that stand close. */
const NARROW_CLEARANCE = 7
/** To align parallel legs takes minutes where more lines than this share narrow gaps. */
const MAX_ALIGNED_LINES = 30

/** The library's own legs are this far from straight at most. */
const SLANT = 0.001

/** Where the lines of each side meet a card, as shares of its size. */
const PINS = {
  top: { classId: 1, x: 0.5, y: 0, direction: 'ConnDirUp' },
  right: { classId: 2, x: 1, y: 0.5, direction: 'ConnDirRight' },
  bottom: { classId: 3, x: 0.5, y: 1, direction: 'ConnDirDown' },
  left: { classId: 4, x: 0, y: 0.5, direction: 'ConnDirLeft' },
} as const

/**
 * The ways of a tier's lines, routed together; a line for which the library has none is missing. It may first align
 * parallel legs.
 */
export function runTier(avoid: Avoid, tier: RoutingTier, aligns: boolean): ReadonlyMap<string, Way> {
  const ways = waysAt(ROUTE_CLEARANCE, avoid, tier, aligns)
  const left = tier.connectors.filter(({ id }) => !ways.has(id))
  if (left.length === 0) return ways
  return new Map([...ways, ...waysAt(NARROW_CLEARANCE, avoid, { ...tier, connectors: left }, aligns)])
}

function waysAt(
  clearance: number,
  avoid: Avoid,
  { obstacles, connectors }: RoutingTier,
  aligns: boolean,
): ReadonlyMap<string, Way> {
  const router = newRouter(avoid, clearance, aligns && connectors.length <= MAX_ALIGNED_LINES)
  try {
    const shapes = new TierShapes(avoid, router, obstacles)
    const lines = connectors.map(({ source, target }) => {
      const ends = [buildEnd(avoid, shapes, source), buildEnd(avoid, shapes, target)] as const
      const line = new avoid.ConnRef(router, ...ends)
      for (const end of ends) avoid.destroy(end)
      return line
    })
    router.processTransaction()

    return new Map(
      connectors.flatMap(({ id, source, target }, i) => {
        const way = readBack(lines[i]!)
        return way ? [[id, betweenEnds(way, shapes, source, target)] as const] : []
      }),
    )
  } finally {
    destroyQuietly(avoid, router)
  }
}

function newRouter(avoid: Avoid, clearance: number, aligns: boolean): Router {
  const router = new avoid.Router(avoid.OrthogonalRouting)
  router.setRoutingParameter(avoid.shapeBufferDistance, clearance)
  router.setRoutingParameter(avoid.idealNudgingDistance, IDEAL_NUDGING_DISTANCE)
  router.setRoutingOption(avoid.nudgeOrthogonalSegmentsConnectedToShapes, true)
  router.setRoutingOption(avoid.nudgeSharedPathsWithCommonEndPoint, true)
  router.setRoutingOption(avoid.performUnifyingNudgingPreprocessingStep, aligns)
  return router
}

/** The obstacles of one run as the library holds them, and the pins made on them so far. */
class TierShapes {
  readonly #avoid: Avoid
  readonly #shapes = new Map<string, Freed>()
  readonly #pinned = new Set<string>()

  constructor(avoid: Avoid, router: Router, obstacles: readonly Obstacle[]) {
    this.#avoid = avoid
    for (const { id, rect } of obstacles) {
      const corners = [
        new avoid.Point(rect.x, rect.y),
        new avoid.Point(rect.x + rect.width, rect.y + rect.height),
      ] as const
      const box = new avoid.Rectangle(...corners)
      const shape = new avoid.ShapeRef(router, box)
      for (const each of [...corners, box]) avoid.destroy(each)
      if (id !== undefined) this.#shapes.set(id, shape)
    }
  }

  has({ nodeId }: LineEnd): boolean {
    return this.#shapes.has(nodeId)
  }

  /** All lines that end on one side of a card share its pin. */
  endOn(nodeId: string, side: Side): Freed {
    const shape = this.#shapes.get(nodeId)!
    const { classId, x, y, direction } = PINS[side]
    const key = `${side} ${nodeId}`
    if (!this.#pinned.has(key)) {
      this.#pinned.add(key)
      const pin = new this.#avoid.ShapeConnectionPin(shape, classId, x, y, true, 0, this.#avoid[direction])
      pin.setExclusive(false)
    }
    return new this.#avoid.ConnEnd(shape, classId)
  }
}

function buildEnd(avoid: Avoid, shapes: TierShapes, end: LineEnd): Freed {
  if (end.side && shapes.has(end)) return shapes.endOn(end.nodeId, end.side)
  const { x, y } = freePoint(end)
  const point = new avoid.Point(x, y)
  const built = new avoid.ConnEnd(point)
  avoid.destroy(point)
  return built
}

/** Beside a fixed side, since a card that is no obstacle of the run cannot say which way its lines leave. */
function freePoint({ at, side }: LineEnd): Point {
  return side
    ? { x: at.x + NORMALS[side].x * ROUTE_CLEARANCE, y: at.y + NORMALS[side].y * ROUTE_CLEARANCE }
    : at
}

/** Where the library finds no way it answers a slanting line, or one without an end. */
function readBack(line: Connector): Way | undefined {
  const shown = line.displayRoute()
  const way = Array.from({ length: shown.size() }, (_, i) => {
    const { x, y } = shown.get_ps(i)
    return { x, y }
  })
  const isWay = way.every(({ x, y }, i) => {
    const before = way[i - 1] ?? { x, y }
    return Math.min(Math.abs(x - before.x), Math.abs(y - before.y)) <= SLANT
  })
  return isWay && way.length > 1 ? way : undefined
}

/** The library moves ends aside to part the lines that meet there; each way still begins and ends as asked. */
function betweenEnds(way: Way, shapes: TierShapes, source: LineEnd, target: LineEnd): Way {
  const from = (end: LineEnd, points: Way) =>
    end.side && !shapes.has(end)
      ? withoutIdlePoints([end.at, ...startedAt(points, freePoint(end))])
      : startedAt(points, end.at, end.side && { side: end.side, length: ROUTE_CLEARANCE })
  return from(target, from(source, way).toReversed()).toReversed()
}

/** A library that failed may fail here again, and the first failure is the one to tell. */
function destroyQuietly(avoid: Avoid, router: Router): void {
  try {
    avoid.destroy(router)
  } catch {}
}
