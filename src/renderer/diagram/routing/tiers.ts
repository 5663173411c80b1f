import { expandRect, type Point, type Rect, rectCenter, rectHolds } from '#renderer/geometry/rectangles.ts'
import { type Side, sideAnchors } from '#renderer/geometry/sides.ts'
import { byId } from '#shared/order.ts'

import {
  MAX_CONNECTORS_PER_TIER,
  type RoutingGroup,
  type RoutingInput,
  type RoutingNode,
  type SkippedTier,
} from './routingTypes.ts'

const MAX_COORDINATE = 10_000_000
/** A line that runs nearer to the name of a group strikes through its letters. */
const FROM_NAMES = 6

/** The name of a group has no id, since no line ends on it. */
export interface Obstacle {
  readonly id?: string
  readonly rect: Rect
}

export interface LineEnd {
  /** The middle of its card, or of the side of the card that is fixed for it. */
  readonly at: Point
  /** Its card. */
  readonly nodeId: string
  readonly side?: Side
}

export interface Connector {
  readonly id: string
  readonly source: LineEnd
  readonly target: LineEnd
}

/** Lines that are routed in one run, around these obstacles. */
export interface RoutingTier {
  readonly obstacles: readonly Obstacle[]
  readonly connectors: readonly Connector[]
}

/** The part of an input that can be routed, in an order of its own, so that the order given does not matter. */
export interface RoutingBoard {
  readonly nodes: ReadonlyMap<string, RoutingNode>
  readonly groups: readonly RoutingGroup[]
  /** Where the names of groups stand, with air around them. */
  readonly names: readonly Rect[]
  readonly frame: Rect | undefined
  readonly connectors: readonly Connector[]
  readonly drawn: readonly (readonly Point[])[]
}

export function routingBoard(input: RoutingInput): RoutingBoard {
  const groups = input.groups
    .filter(isSafeRect)
    .toSorted(
      (a, b) => byId(a.id, b.id) || a.x - b.x || a.y - b.y || a.width - b.width || a.height - b.height,
    )
  const groupIds = new Set(groups.map(({ id }) => id))
  const nodes = input.nodes
    .filter(({ rect }) => isSafeRect(rect))
    .toSorted((a, b) => byId(a.id, b.id))
    .map(({ id, rect, group }) => ({ id, rect, ...(group && groupIds.has(group) && { group }) }))
  const nodeById = new Map(nodes.map((node) => [node.id, node]))

  const connectors = input.connections
    .toSorted((a, b) => byId(a.id, b.id))
    .flatMap(({ id, sourceId, targetId, sourceSide, targetSide }) => {
      const source = nodeById.get(sourceId)
      const target = nodeById.get(targetId)
      if (!source || !target || source === target) return []
      return [{ id, source: lineEnd(source, sourceSide), target: lineEnd(target, targetSide) }]
    })
  const names = groups.flatMap(({ title }) => (title ? expandRect(title, FROM_NAMES) : []))
  const { frame, drawn = [] } = input
  return { nodes: nodeById, groups, names, frame, connectors, drawn }
}

function lineEnd({ id, rect }: RoutingNode, side: Side | undefined): LineEnd {
  return side ? { nodeId: id, side, at: sideAnchors(rect)[side] } : { nodeId: id, at: rectCenter(rect) }
}

/** The library breaks on coordinates without bounds. */
function isSafeRect({ x, y, width, height }: Rect): boolean {
  return [x, y, width, height].every((value) => Math.abs(value) <= MAX_COORDINATE)
}

/** All lines together; where they are too many for that, those within each group by themselves. */
export function planTiers(board: RoutingBoard): {
  readonly tiers: readonly RoutingTier[]
  readonly skipped: readonly SkippedTier[]
} {
  const { connectors } = board
  const within = ({ source, target }: Connector) => {
    const [from, to] = [groupOf(board, source), groupOf(board, target)]
    return from === to ? from : undefined
  }
  const groups = [undefined, ...new Set(board.groups.map(({ id }) => id))]
  const parts =
    connectors.length <= MAX_CONNECTORS_PER_TIER
      ? [connectors]
      : groups.map((group) => connectors.filter((line) => within(line) === group))
  const planned = parts.filter((part) => part.length > 0)

  const obstacles = obstaclesOf(board)
  const isTooLarge = (part: readonly Connector[]) => part.length > MAX_CONNECTORS_PER_TIER
  return {
    tiers: planned.filter((part) => !isTooLarge(part)).map((part) => ({ obstacles, connectors: part })),
    skipped: planned.filter(isTooLarge).map((part) => ({
      connectorCount: part.length,
      connectionIds: part.map(({ id }) => id),
    })),
  }
}

function groupOf(board: RoutingBoard, end: LineEnd): string | undefined {
  return board.nodes.get(end.nodeId)?.group
}

export function cardOf(board: RoutingBoard, end: LineEnd): Rect {
  return board.nodes.get(end.nodeId)!.rect
}

/** The frame that a line does not leave. */
export function frameAround(board: RoutingBoard, { source, target }: Connector): Rect | undefined {
  const { frame } = board
  const isWithin = frame && [source, target].every((end) => rectHolds(frame, cardOf(board, end)))
  return isWithin ? frame : undefined
}

/** Lines run through groups where that is shorter, between their cards and beside their names. */
function obstaclesOf({ nodes, names }: RoutingBoard): Obstacle[] {
  return withoutContainedRects([...nodes.values(), ...names.map((rect) => ({ rect }))])
}

/** What lies wholly under another obstacle only slows the router down; of two alike the first stays. */
function withoutContainedRects<T extends Obstacle>(obstacles: readonly T[]): T[] {
  // Only what begins at the left of a rectangle can hold it.
  const fromLeft = obstacles.map(({ rect }, i) => ({ rect, i })).toSorted((a, b) => a.rect.x - b.rect.x)
  return obstacles.filter(({ rect }, i) => {
    for (const other of fromLeft) {
      if (other.rect.x > rect.x) return true
      if (other.i === i || !rectHolds(other.rect, rect)) continue
      if (other.i < i || !rectHolds(rect, other.rect)) return false
    }
    return true
  })
}
