import type { Point } from '#renderer/geometry/rectangles.ts'

import { CheapestFirst } from './cheapestFirst.ts'
import { back, gutterCrossings, isAlongRow, isForward, WAYS } from './gutterCrossings.ts'
import { gutterOut, type Gutters } from './gutters.ts'
import { anchorOf, type End } from './plainRoute.ts'

interface RouteAsked {
  readonly from: End
  readonly to: End
  readonly gutters: Gutters
  /** The plain way: where it leaves and arrives is the best place here, too. */
  readonly plain: readonly Point[]
}

/** Costs in pixels of way. */
const TURN = 40
const OTHER_SIDE = 60

/** The cheapest right-angled way between boxes; nothing where there is none. */
export function gutterRoute({ from, to, gutters, plain }: RouteAsked): readonly Point[] | undefined {
  const [starts, goals] = [sidesOf(from), sidesOf(to)]
  const ends = [...starts, ...goals].map((side, at) => gutterOut(gutters, side, isAlongRow(at % 4)))
  const { atEnd, beyond, pointOf, wayOf } = gutterCrossings(gutters, ends)

  const goalCosts = goals.map((goal) => sideCost(goal, plain.at(-1)))
  const arrivals = new Map(goalCosts.map((cost, out) => [atEnd(ends[out + 4], back(out)), cost]))
  /** What the rest of the way costs at the least: the search then looks at little else. */
  const left = ({ x, y }: Point, way: number) => {
    let least = Infinity
    for (const [out, goal] of goals.entries()) {
      const [dx, dy] = [goal.x - x, goal.y - y]
      const cost = Math.abs(dx) + Math.abs(dy) + TURN * turnsLeft(dx, dy, way, back(out)) + goalCosts[out]!
      if (cost < least) least = cost
    }
    return least
  }

  const reached = new Map<number, { readonly cost: number; readonly before: number | undefined }>()
  const open = new CheapestFirst()
  const reach = (state: number, cost: number, before?: number) => {
    if (cost >= (reached.get(state)?.cost ?? Infinity)) return
    reached.set(state, { cost, before })
    open.add(state, cost + left(pointOf(state), wayOf(state)))
  }
  starts.forEach((start, out) => {
    const state = atEnd(ends[out], out)
    if (state !== undefined) reach(state, sideCost(start, plain[0]))
  })

  let best: { readonly state: number; readonly cost: number } | undefined
  for (let next = open.take(); next && next.cost < (best?.cost ?? Infinity); next = open.take()) {
    const { state } = next
    const { cost, before } = reached.get(state)!
    const arriving = before === undefined ? undefined : arrivals.get(state)
    if (arriving !== undefined) {
      if (cost + arriving < (best?.cost ?? Infinity)) best = { state, cost: cost + arriving }
      continue
    }
    const [here, facing] = [pointOf(state), wayOf(state)]
    for (const way of WAYS) {
      // It leaves its box straight on, and never turns round.
      if (way === back(facing) || (before === undefined && way !== facing)) continue
      const there = beyond(state, way)
      if (there === undefined) continue
      const { x, y } = pointOf(there)
      const length = Math.abs(x - here.x) + Math.abs(y - here.y)
      reach(there, cost + length + (way === facing ? 0 : TURN), state)
    }
  }
  if (!best) return undefined

  const route: Point[] = []
  for (let at: number | undefined = best.state; at !== undefined; at = reached.get(at)?.before) {
    route.unshift(pointOf(at))
  }
  return bendsOf(route)
}

/** The fewest turns to a place that lies so far off and is to be reached in a certain way. */
function turnsLeft(dx: number, dy: number, way: number, into: number): number {
  const ahead = (towards: number) => (isAlongRow(towards) ? dx : dy) * (isForward(towards) ? 1 : -1)
  if (way === into) {
    if (ahead(way) < 0) return 4
    return (isAlongRow(way) ? dy : dx) === 0 ? 0 : 2
  }
  if (way === back(into)) return 2
  return ahead(way) >= 0 && ahead(into) >= 0 ? 1 : 3
}

function sideCost(side: Point, best: Point | undefined): number {
  return best && Math.abs(side.x - best.x) < 1 && Math.abs(side.y - best.y) < 1 ? 0 : OTHER_SIDE
}

/** The places at the sides of a box, in the order of the ways out of them. */
function sidesOf(end: End): readonly Point[] {
  const { x, y, width, height } = end.box
  const at = anchorOf(end)
  return [
    { x: x + width, y: at.y },
    { x, y: at.y },
    { x: at.x, y: y + height },
    { x: at.x, y },
  ]
}

/** The ends of the way and the points between at which it turns. */
function bendsOf(route: readonly Point[]): readonly Point[] {
  return route.filter(({ x, y }, at) => {
    const [before, after] = [route[at - 1], route[at + 1]]
    if (!before || !after) return true
    return !(before.x === x && x === after.x) && !(before.y === y && y === after.y)
  })
}
