import { expandRect, isStrictlyInside } from '#renderer/geometry/rectangles.ts'

import { type Connector, type Obstacle, obstaclesOf, type RoutingBoard, type RoutingTier } from './tiers.ts'
import { pathHitsObstacles, type Way } from './ways.ts'

const BESIDE = 2
/** By this a line still comes between two cards that stand close. */
const NARROW = 7

type Run = (tier: RoutingTier) => ReadonlyMap<string, Way>

/** Leads each line anew that got no way, or one through a card: in a crowd the library lets lines through. */
export function clearOfOthers(
  run: Run,
  board: RoutingBoard,
  ways: ReadonlyMap<string, Way>,
  connectors: readonly Connector[],
): ReadonlyMap<string, Way> {
  const obstacles = obstaclesOf(board)
  const blocked = connectors.filter((line) => hitsOf(ways.get(line.id), line, obstacles) > 0)
  if (blocked.length === 0) return ways
  const together = run({ obstacles, connectors: blocked })
  const cleared = new Map(ways)
  for (const line of blocked) {
    const way = clearWay(run, obstacles, line, [ways.get(line.id), together.get(line.id)])
    if (way) cleared.set(line.id, way)
  }
  return cleared
}

/** The first way that is clear, else a way of its own; where none is, the one that runs through least. */
function clearWay(
  run: Run,
  obstacles: readonly Obstacle[],
  line: Connector,
  found: readonly (Way | undefined)[],
): Way | undefined {
  const { source, target } = line
  // A neighbour too near to a fixed side shuts the card's own pin in; beside the card there is still a way.
  const withoutOwn = obstacles.filter(({ id }) => !id || (id !== source.nodeId && id !== target.nodeId))
  const alone =
    (around: readonly Obstacle[], clearance: Pick<RoutingTier, 'clearance'> = {}) =>
    () =>
      run({ obstacles: around, connectors: [line], ...clearance }).get(line.id)

  let best: Way | undefined
  for (const next of [
    ...found.map((way) => () => way),
    alone(obstacles),
    alone(obstacles, { clearance: NARROW }),
    alone(withoutOwn),
  ]) {
    if (hitsOf(best, line, obstacles) === 0) break
    const way = next()
    if (hitsOf(way, line, obstacles) < hitsOf(best, line, obstacles)) best = way
  }
  return best
}

/** A way along the edge of a card counts as one through it. */
function hitsOf(way: Way | undefined, { source, target }: Connector, obstacles: readonly Obstacle[]): number {
  if (!way) return Infinity
  const ends = [source.nodeId, target.nodeId]
  const others = obstacles.flatMap(({ id, rect }) => {
    if (isStrictlyInside(rect, source.at) || isStrictlyInside(rect, target.at)) return []
    return id === undefined || ends.includes(id) ? rect : expandRect(rect, BESIDE)
  })
  return pathHitsObstacles(way, others)
}
