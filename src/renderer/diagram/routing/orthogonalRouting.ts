import type { Avoid } from 'libavoid-js'

import { clearOfOthers } from './clearOfOthers.ts'
import { loadAvoid } from './loadAvoid.ts'
import { partedLines } from './partedLines.ts'
import { runTier } from './routerRun.ts'
import type { RoutingAnswer, RoutingInput } from './routingTypes.ts'
import { shownBends } from './shownBends.ts'
import { abreast } from './straightLines.ts'
import { planTiers, routingBoard } from './tiers.ts'
import { untangledEnds } from './untangledEnds.ts'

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
      return {
        routes: untangledEnds(board, partedLines(board, abreast(board, shownBends(board, cleared)))),
        skipped,
      }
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
