import { byId } from '#shared/order.ts'

import { closestSides } from './closestSides.ts'
import type { Point, Rect } from './rectangles.ts'
import { type Connection, isHorizontalSide, type Side, sideAnchors } from './sides.ts'

/** Room kept free at each corner of a side, and the share of the side that it may take at most. */
const SIDE_MARGIN = 16
const SIDE_MARGIN_SHARE = 0.15

export interface EdgeAnchors {
  readonly sourcePosition: Side
  readonly sourceX: number
  readonly sourceY: number
  readonly targetPosition: Side
  readonly targetX: number
  readonly targetY: number
}

interface SideEnd {
  /** The line's. */
  readonly id: string
  /** Tells the side of a card from all others. */
  readonly place: string
  readonly rect: Rect
  readonly side: Side
  /** The middle of the side on which the other end lies. */
  readonly other: Point
}

interface LineEnds {
  readonly edge: Connection
  readonly source: SideEnd
  readonly target: SideEnd
}

/** How an answer came about. */
interface Work {
  readonly lines: ReadonlyMap<string, LineEnds>
  readonly places: ReadonlyMap<string, readonly SideEnd[]>
  readonly slots: ReadonlyMap<SideEnd, Point>
}

type Anchors = ReadonlyMap<string, EdgeAnchors>

const worked = new WeakMap<Anchors, Work>()

/**
 * Where lines without bends meet their cards, spread where they share a side. A line that lacks a card is left out.
 * Given the answer from before an edit, only what the edit changed is worked out again.
 */
export function assignEdgeAnchors(
  edges: readonly Connection[],
  rectById: ReadonlyMap<string, Rect>,
  before?: Anchors,
): Anchors {
  const held = before && worked.get(before)
  const lines = new Map<string, LineEnds>()
  for (const edge of edges) {
    const source = rectById.get(edge.sourceId)
    const target = rectById.get(edge.targetId)
    if (!source || !target) continue
    const line = held?.lines.get(edge.id)
    lines.set(edge.id, line && isStill(line, edge, source, target) ? line : endsOf(edge, source, target))
  }
  const places = endsByPlace(lines.values())
  const slots = slotsOf(places, held)
  const anchors = new Map(
    Array.from(lines, ([id, { source, target }]) => {
      const [from, to] = [slots.get(source)!, slots.get(target)!]
      const same = held?.slots.get(source) === from && held.slots.get(target) === to && before?.get(id)
      return [id, same || anchorsOf(source, from, target, to)] as const
    }),
  )
  worked.set(anchors, { lines, places, slots })
  return anchors
}

function anchorsOf(source: SideEnd, from: Point, target: SideEnd, to: Point): EdgeAnchors {
  return {
    sourcePosition: source.side,
    sourceX: from.x,
    sourceY: from.y,
    targetPosition: target.side,
    targetX: to.x,
    targetY: to.y,
  }
}

function isStill({ edge, source, target }: LineEnds, now: Connection, from: Rect, to: Rect): boolean {
  return (
    edge.sourceId === now.sourceId &&
    edge.targetId === now.targetId &&
    edge.sourceSide === now.sourceSide &&
    edge.targetSide === now.targetSide &&
    isSameRect(source.rect, from) &&
    isSameRect(target.rect, to)
  )
}

function isSameRect(one: Rect, other: Rect): boolean {
  return one.x === other.x && one.y === other.y && one.width === other.width && one.height === other.height
}

/** The place of end i of n on one side of a card. */
export function slotAnchor(rect: Rect, side: Side, i: number, n: number): Point {
  const length = isHorizontalSide(side) ? rect.width : rect.height
  const margin = Math.min(SIDE_MARGIN, SIDE_MARGIN_SHARE * length)
  const along = margin + ((length - 2 * margin) * (i + 1)) / (n + 1)
  const middle = sideAnchors(rect)[side]
  return isHorizontalSide(side) ? { x: rect.x + along, y: middle.y } : { x: middle.x, y: rect.y + along }
}

function endsOf(edge: Connection, sourceRect: Rect, targetRect: Rect): LineEnds {
  const choice = closestSides(sourceRect, targetRect, edge)
  return {
    edge,
    source: {
      id: edge.id,
      place: `${choice.sourcePosition} ${edge.sourceId}`,
      rect: sourceRect,
      side: choice.sourcePosition,
      other: { x: choice.targetX, y: choice.targetY },
    },
    target: {
      id: edge.id,
      place: `${choice.targetPosition} ${edge.targetId}`,
      rect: targetRect,
      side: choice.targetPosition,
      other: { x: choice.sourceX, y: choice.sourceY },
    },
  }
}

function endsByPlace(lines: Iterable<LineEnds>): ReadonlyMap<string, readonly SideEnd[]> {
  const places = new Map<string, SideEnd[]>()
  for (const { source, target } of lines) {
    for (const end of [source, target]) {
      const held = places.get(end.place)
      if (held) held.push(end)
      else places.set(end.place, [end])
    }
  }
  return places
}

/** Ends on one side stand in the order of the places that their lines go to, so that the lines do not cross. */
function slotsOf(places: Work['places'], before: Work | undefined): ReadonlyMap<SideEnd, Point> {
  const goal = ({ side, other }: SideEnd) => (isHorizontalSide(side) ? other.x : other.y)
  const slots = new Map<SideEnd, Point>()
  for (const [place, ends] of places) {
    const held = before?.places.get(place)
    if (held?.length === ends.length && held.every((end, i) => end === ends[i])) {
      for (const end of ends) slots.set(end, before!.slots.get(end)!)
      continue
    }
    ends
      .toSorted((a, b) => goal(a) - goal(b) || byId(a.id, b.id))
      .forEach((end, i) => slots.set(end, slotAnchor(end.rect, end.side, i, ends.length)))
  }
  return slots
}
