import type { Point } from '#renderer/geometry/rectangles.ts'

import { CheapestFirst } from './cheapestFirst.ts'
import { cross, type Gutter, gutterOut, type Gutters, type GuttersOneWay } from './gutters.ts'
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

/** Right, left, down, up: the way back of each is its neighbour. */
const WAYS = [0, 1, 2, 3] as const
const isAlongRow = (way: number) => way < 2
const isForward = (way: number) => way % 2 === 0
const back = (way: number) => way ^ 1

/** The cheapest right-angled way between boxes; nothing where there is none. */
export function gutterRoute({ from, to, gutters, plain }: RouteAsked): readonly Point[] | undefined {
  const [starts, goals] = [sidesOf(from), sidesOf(to)]
  const ends = [...starts, ...goals].map((side, at) => gutterOut(gutters, side, isAlongRow(at % 4)))
  const rows = withEnds(
    gutters.rows,
    ends.map((end) => end?.row),
    gutters.columns,
    ends.map((end) => end?.column),
  )
  const columns = withEnds(
    gutters.columns,
    ends.map((end) => end?.column),
    gutters.rows,
    ends.map((end) => end?.row),
  )

  // A state is a crossing, with the way in which it was reached.
  const stateOf = (row: number, column: number, way: number) =>
    (row * columns.gutters.length + column) * 4 + way
  const placeOf = (state: number) => {
    const crossing = Math.floor(state / 4)
    const across = columns.gutters.length
    return { row: Math.floor(crossing / across), column: crossing % across, way: state % 4 }
  }
  const pointOf = (state: number): Point => {
    const { row, column } = placeOf(state)
    return { x: columns.gutters[column]!.at, y: rows.gutters[row]!.at }
  }
  const endState = (end: (typeof ends)[number], way: number) =>
    end && stateOf(rows.gutters.indexOf(end.row), columns.gutters.indexOf(end.column), way)
  const goalCosts = goals.map((goal) => sideCost(goal, plain.at(-1)))
  const arrivals = new Map(goalCosts.map((cost, out) => [endState(ends[out + 4], back(out)), cost]))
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
    open.add(state, cost + left(pointOf(state), state % 4))
  }
  starts.forEach((start, out) => {
    const state = endState(ends[out], out)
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
    const { row, column, way: facing } = placeOf(state)
    const here = pointOf(state)
    for (const way of WAYS) {
      // It leaves its box straight on, and never turns round.
      if (way === back(facing) || (before === undefined && way !== facing)) continue
      const [list, at] = isAlongRow(way) ? [rows.crossing(row), column] : [columns.crossing(column), row]
      const beyond = list[list.indexOf(at) + (isForward(way) ? 1 : -1)]
      if (beyond === undefined) continue
      const there = isAlongRow(way) ? stateOf(row, beyond, way) : stateOf(beyond, column, way)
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

/** The gutters with those that lead out of the ends of a line; these stand behind all others. */
function withEnds(
  own: GuttersOneWay,
  ends: readonly (Gutter | undefined)[],
  others: GuttersOneWay,
  otherEnds: readonly (Gutter | undefined)[],
): Pick<GuttersOneWay, 'crossing' | 'gutters'> {
  const gutters = [...own.gutters, ...ends.filter((end) => end !== undefined)]
  const across = [...others.gutters, ...otherEnds.filter((end) => end !== undefined)]
  const first = others.gutters.length
  const known = new Map<number, readonly number[]>()
  return {
    gutters,
    crossing(index) {
      const held = known.get(index)
      if (held) return held
      const gutter = gutters[index]!
      const isOwn = index < own.gutters.length
      const crossing = isOwn ? [...own.crossing(index)] : []
      for (let other = isOwn ? first : 0; other < across.length; other++) {
        if (cross(gutter, across[other]!)) crossing.push(other)
      }
      crossing.sort((one, other) => across[one]!.at - across[other]!.at)
      known.set(index, crossing)
      return crossing
    },
  }
}

/** The ends of the way and the points between at which it turns. */
function bendsOf(route: readonly Point[]): readonly Point[] {
  return route.filter(({ x, y }, at) => {
    const [before, after] = [route[at - 1], route[at + 1]]
    if (!before || !after) return true
    return !(before.x === x && x === after.x) && !(before.y === y && y === after.y)
  })
}
