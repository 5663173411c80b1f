import type { Avoid } from 'libavoid-js'

import { fewerCrossings } from './fewerCrossings.ts'
import { loadAvoid } from './loadAvoid.ts'
import { partedLines } from './partedLines.ts'
import { runTier } from './routerRun.ts'
import type { RoutingAnswer, RoutingInput } from './routingTypes.ts'
import { shownBends } from './shownBends.ts'
import { abreast, straightWay } from './straightLines.ts'
import { planTiers, type RoutingBoard, routingBoard, type RoutingTier } from './tiers.ts'
import { roundedWay, type Way } from './ways.ts'

const UNAVAILABLE =
  'Edge routing is unavailable for the rest of this session: the routing library aborted and cannot be re-initialised. Reload the page to restore automatic routing.'

/** Routes the lines of a board in this thread; several calls never meet inside the library. */
export const routeWithLibavoidInProcess = routingWith(loadAvoid)

/**
 * A routine over a library that `load` answers, anew where it is given the one that has aborted. What the library
 * aborts on are legs that it has aligned, so the board is routed again without that; a second abort ends the routine.
 */
export function routingWith(
  load: (aborted?: Avoid) => Promise<Avoid>,
): (input: RoutingInput) => Promise<RoutingAnswer> {
  let isPoisoned = false
  return async (input) => {
    if (isPoisoned) throw new Error(UNAVAILABLE)
    const board = routingBoard(input)
    const { tiers, skipped } = planTiers(board)
    if (tiers.length === 0) return { routes: new Map(), skipped }

    let aborted: Avoid | undefined
    for (;;) {
      const avoid = await load(aborted)
      if (isPoisoned) throw new Error(UNAVAILABLE)
      try {
        return {
          routes: routed(board, tiers, (tier) => runTier(avoid, tier, aborted === undefined)),
          skipped,
        }
      } catch (cause) {
        if (!hasAborted(avoid)) throw cause
        if (aborted) {
          isPoisoned = true
          throw new Error(cause === undefined ? UNAVAILABLE : `${UNAVAILABLE} (${textOf(cause)})`, { cause })
        }
        aborted = avoid
      }
    }
  }
}

/** Only lines that cannot run straight are led by the library. */
function routed(
  board: RoutingBoard,
  tiers: readonly RoutingTier[],
  run: (tier: RoutingTier) => ReadonlyMap<string, Way>,
): ReadonlyMap<string, Way> {
  const ways = new Map<string, Way>()
  for (const { obstacles, connectors } of tiers) {
    const bent = connectors.filter((line) => {
      const way = straightWay(board, line)
      if (way) ways.set(line.id, way)
      return !way
    })
    if (bent.length === 0) continue
    for (const [id, way] of shownBends(board, run({ obstacles, connectors: bent }))) ways.set(id, way)
  }
  const planned = tiers.flatMap(({ connectors }) => connectors)
  const apart = partedLines(board, abreast(board, fewerCrossings(board, ways, planned)))
  return new Map([...apart].map(([id, way]) => [id, roundedWay(way)]))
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
