import type { Avoid } from 'libavoid-js'

import { isStrictlyInside, type Rect } from '#renderer/geometry/rectangles.ts'

import { runTier } from './routerRun.ts'
import {
  type Connector,
  groupOf,
  type LineEnd,
  type Obstacle,
  obstaclesFor,
  type RoutingBoard,
} from './tiers.ts'
import { edgeCrossing, pathHitsObstacles, type Way, withoutIdlePoints } from './ways.ts'

/** The board's run saw groups as boxes: leads lines between groups around the cards within. */
export function clearInsideGroups(
  avoid: Avoid,
  board: RoutingBoard,
  ways: ReadonlyMap<string, Way>,
): Map<string, Way> {
  const cleared = new Map(ways)
  for (const { id, source, target } of board.connectors) {
    const way = ways.get(id)
    if (!way || groupOf(board, source) === groupOf(board, target)) continue

    const entered = legRoutedInside(avoid, board, way, target)
    const left = legRoutedInside(avoid, board, entered.toReversed(), source)
    cleared.set(id, left.toReversed())
  }
  return cleared
}

/** The way with its last part, from the border of the end's group on, led around the group's other cards. */
function legRoutedInside(avoid: Avoid, board: RoutingBoard, way: Way, end: LineEnd): Way {
  const group = groupOf(board, end)
  const box = board.groups.find(({ id }) => id === group)
  if (!box || end.side) return way

  const inside = way.findIndex((point) => isStrictlyInside(box, point))
  if (inside <= 0) return way
  const port = edgeCrossing(way[inside - 1]!, way[inside]!, box)
  if (pathHitsObstacles([port, ...way.slice(inside)], siblingsOf(board, end)) === 0) return way

  const leg = { id: '', source: { at: port }, target: end }
  const within = runTier(avoid, { obstacles: obstaclesFor(board, [group]), connectors: [leg] }).get(leg.id)
  return within ? withoutIdlePoints([...way.slice(0, inside), ...within]) : way
}

/** Routes each line that got no way, or one through a card or group of others, once more by itself. */
export function clearOfOthers(
  avoid: Avoid,
  board: RoutingBoard,
  ways: ReadonlyMap<string, Way>,
  connectors: readonly Connector[],
): Map<string, Way> {
  const obstaclesBetween = new Map<string, Obstacle[]>()
  return new Map(
    connectors.flatMap((connector) => {
      const groups = [groupOf(board, connector.source), groupOf(board, connector.target)]
      const key = JSON.stringify(groups)
      const obstacles = obstaclesBetween.get(key) ?? obstaclesFor(board, groups)
      obstaclesBetween.set(key, obstacles)
      const way = clearWay(avoid, obstacles, connector, ways.get(connector.id))
      return way ? [[connector.id, way] as const] : []
    }),
  )
}

function clearWay(
  avoid: Avoid,
  obstacles: readonly Obstacle[],
  connector: Connector,
  way?: Way,
): Way | undefined {
  const { source, target } = connector
  const others = obstacles
    .map(({ rect }) => rect)
    .filter((rect) => !isStrictlyInside(rect, source.at) && !isStrictlyInside(rect, target.at))
  const hitsOf = (each?: Way) => (each ? pathHitsObstacles(each, others) : Infinity)

  // A neighbour too near to a fixed side shuts the card's own pin in; beside the card there is still a way.
  const withoutOwn = obstacles.filter(({ id }) => !id || (id !== source.nodeId && id !== target.nodeId))
  let best = way
  for (const around of [obstacles, withoutOwn]) {
    if (hitsOf(best) === 0) break
    const alone = runTier(avoid, { obstacles: around, connectors: [connector] }).get(connector.id)
    if (hitsOf(alone) < hitsOf(best)) best = alone
  }
  return best
}

function siblingsOf(board: RoutingBoard, { nodeId }: LineEnd): Rect[] {
  const group = board.nodes.get(nodeId ?? '')?.group
  return [...board.nodes.values()]
    .filter((node) => node.group === group && node.id !== nodeId)
    .map(({ rect }) => rect)
}
