import { type Point, type Rect, rectCenter, rectHolds } from '#renderer/geometry/rectangles.ts'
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

/** A group's box has no id, since no line ends on it. */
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
  /** How far lines keep from obstacles; absent is as far as usual. */
  readonly clearance?: number
}

/** The part of an input that can be routed, in an order of its own, so that the order given does not matter. */
export interface RoutingBoard {
  readonly nodes: ReadonlyMap<string, RoutingNode>
  readonly groups: readonly RoutingGroup[]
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
  return { nodes: nodeById, groups, connectors, drawn: input.drawn ?? [] }
}

function lineEnd({ id, rect }: RoutingNode, side: Side | undefined): LineEnd {
  return side ? { nodeId: id, side, at: sideAnchors(rect)[side] } : { nodeId: id, at: rectCenter(rect) }
}

/** The library breaks on coordinates without bounds. */
function isSafeRect({ x, y, width, height }: Rect): boolean {
  return [x, y, width, height].every((value) => Math.abs(value) <= MAX_COORDINATE)
}

/** One tier for the lines of the board as a whole, which sees groups as boxes, and one for the inside of each group. */
export function planTiers(board: RoutingBoard): {
  readonly tiers: readonly RoutingTier[]
  readonly skipped: readonly SkippedTier[]
} {
  const planned = [undefined, ...new Set(board.groups.map(({ id }) => id))]
    .map((group) => ({
      obstacles: obstaclesFor(board, group === undefined ? [] : [group]),
      connectors: board.connectors.filter(({ source, target }) => {
        const [from, to] = [groupOf(board, source), groupOf(board, target)]
        return (from === to ? from : undefined) === group
      }),
    }))
    .filter(({ connectors }) => connectors.length > 0)

  const isTooLarge = ({ connectors }: RoutingTier) => connectors.length > MAX_CONNECTORS_PER_TIER
  return {
    tiers: planned.filter((tier) => !isTooLarge(tier)),
    skipped: planned.filter(isTooLarge).map(({ connectors }) => ({
      connectorCount: connectors.length,
      connectionIds: connectors.map(({ id }) => id),
    })),
  }
}

export function groupOf(board: RoutingBoard, end: LineEnd): string | undefined {
  return board.nodes.get(end.nodeId)?.group
}

export function cardOf(board: RoutingBoard, end: LineEnd): Rect {
  return board.nodes.get(end.nodeId)!.rect
}

/** The cards of the open groups, with their names, and the cards in none; every other group is one box, with the cards that stand out of it. */
export function obstaclesFor(board: RoutingBoard, openGroups: readonly (string | undefined)[]): Obstacle[] {
  const nodes = [...board.nodes.values()]
  const closed = new Map(board.groups.map((group) => [group.id, group]))
  for (const id of openGroups) if (id !== undefined) closed.delete(id)
  const standsOut = ({ group = '', rect }: RoutingNode) => {
    const box = closed.get(group)
    return box !== undefined && !rectHolds(box, rect)
  }
  return withoutContainedRects([
    ...nodes.filter(({ group }) => group !== undefined && openGroups.includes(group)),
    ...board.groups
      .filter(({ id }) => !openGroups.includes(id))
      .map(({ x, y, width, height }) => ({ rect: { x, y, width, height } })),
    ...board.groups.flatMap(({ id, title }) => (title && openGroups.includes(id) ? [{ rect: title }] : [])),
    ...nodes.filter((node) => node.group === undefined || standsOut(node)),
  ])
}

/** What lies wholly under another obstacle only slows the router down; of two alike the first stays. */
function withoutContainedRects<T extends Obstacle>(obstacles: readonly T[]): T[] {
  return obstacles.filter(
    ({ rect }, i) =>
      !obstacles.some((other, j) => {
        if (i === j || !rectHolds(other.rect, rect)) return false
        return j < i || !rectHolds(rect, other.rect)
      }),
  )
}
