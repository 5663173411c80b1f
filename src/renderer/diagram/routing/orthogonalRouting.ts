import type { Avoid } from 'libavoid-js'

import { type Point, rectHolds } from '#renderer/geometry/rectangles.ts'
import { legAxis } from '#renderer/geometry/segments.ts'

import { clearOfOthers } from './clearOfOthers.ts'
import { loadAvoid } from './loadAvoid.ts'
import { partedLines } from './partedLines.ts'
import { runTier } from './routerRun.ts'
import type { RoutingAnswer, RoutingInput } from './routingTypes.ts'
import { type LineEnd, planTiers, type RoutingBoard, routingBoard } from './tiers.ts'
import { rounded, type Way } from './ways.ts'

const UNAVAILABLE =
  'Edge routing is unavailable for the rest of this session: the routing library aborted and cannot be re-initialised. Reload the page to restore automatic routing.'

/** Routes the lines of a board in this thread; several calls never meet inside the library. */
export const routeWithLibavoidInProcess = routingWith(loadAvoid)

/** A routine over one loaded library, which is of no more use once it has aborted. */
export function routingWith(load: () => Promise<Avoid>): (input: RoutingInput) => Promise<RoutingAnswer> {
  let isPoisoned = false
  return async (input) => {
    if (isPoisoned) throw new Error(UNAVAILABLE)
    const board = routingBoard(input)
    const { tiers, skipped } = planTiers(board)
    if (tiers.length === 0) return { routes: new Map(), skipped }

    const avoid = await load()
    if (isPoisoned) throw new Error(UNAVAILABLE)
    try {
      const ways = new Map(tiers.flatMap((tier) => [...runTier(avoid, tier)]))
      const planned = tiers.flatMap(({ connectors }) => connectors)
      const cleared = clearOfOthers(avoid, board, ways, planned)
      return { routes: partedLines(board, routesOf(board, cleared)), skipped }
    } catch (cause) {
      if (!hasAborted(avoid)) throw cause
      isPoisoned = true
      throw new Error(cause === undefined ? UNAVAILABLE : `${UNAVAILABLE} (${textOf(cause)})`, { cause })
    }
  }
}

/** An abort may throw anything, even nothing; after it the library refuses every call. */
function hasAborted(avoid: Avoid): boolean {
  try {
    avoid.destroy(new avoid.Point(0, 0))
    return false
  } catch {
    return true
  }
}

function textOf(cause: unknown): string {
  return cause instanceof Error ? cause.message : String(cause)
}

function routesOf(board: RoutingBoard, ways: ReadonlyMap<string, Way>): Map<string, readonly Point[]> {
  return new Map(
    board.connectors.flatMap(({ id, source, target }) => {
      const way = ways.get(id)
      if (!way) return []
      const left = fromFirstVisible(board, way, source)
      const bends = fromFirstVisible(board, left.toReversed(), target).toReversed()
      const shown = bends.length > 0 ? bends : besideMiddle(board, way, source, target)
      return [[id, shown.map(({ x, y }) => ({ x: rounded(x), y: rounded(y) }))]]
    }),
  )
}

/** A free end is found anew on drawing, from the first bend that does not lie under its card. */
function fromFirstVisible(board: RoutingBoard, way: Way, end: LineEnd): Way {
  const rect = board.nodes.get(end.nodeId)?.rect
  if (end.side || !rect) return way
  const first = way.findIndex((point) => !rectHolds(rect, { ...point, width: 0, height: 0 }))
  return first < 0 ? [] : way.slice(first)
}

/**
 * A line without bends is drawn between the middles of its cards. Where these are not level that takes a corner, which
 * may lie under another card; a point on the straight way holds the line there.
 */
function besideMiddle(board: RoutingBoard, way: Way, source: LineEnd, target: LineEnd): Way {
  const [from, to] = [board.nodes.get(source.nodeId)?.rect, board.nodes.get(target.nodeId)?.rect]
  if (!from || !to || legAxis(source.at, target.at) !== 'diagonal') return []
  const between = (start: number, length: number, other: number, otherLength: number) => {
    const [, end = 0, next = 0] = [start, start + length, other, other + otherLength].toSorted(
      (a, b) => a - b,
    )
    return (end + next) / 2
  }
  const gap = {
    x: between(from.x, from.width, to.x, to.width),
    y: between(from.y, from.height, to.y, to.height),
  }
  const leaving = way.findIndex((point) => !rectHolds(from, { ...point, width: 0, height: 0 }))
  const at = way[leaving]
  if (!at) return []
  return [
    legAxis(way[leaving - 1] ?? source.at, at) === 'horizontal'
      ? { x: gap.x, y: at.y }
      : { x: at.x, y: gap.y },
  ]
}
