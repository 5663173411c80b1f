import { byId } from '#shared/order.ts'

import { closestSides, type EdgeAnchors } from './closestSides.ts'
import { routeEndAnchor } from './lineEnds.ts'
import { distanceBetween, type Point, type Rect } from './rectangles.ts'
import { type Connection, isHorizontalSide, type Side, sideAnchors } from './sides.ts'

/** Room kept free at each corner of a side, and the share of the side that it may take at most. */
const SIDE_MARGIN = 16
const SIDE_MARGIN_SHARE = 0.15
/** Nearer than this, two ends read as one. */
const TOO_NEAR = 12

/** A line as far as it takes part in the spreading; one with bends ends where these lead it. */
export interface JoinedLine extends Connection {
  readonly waypoints?: readonly Point[]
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
  /** Where a line with bends ends. */
  readonly led?: Point
}

interface LineEnds {
  readonly edge: JoinedLine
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
 * Where lines without bends meet their cards, spread where they share a side, and off the ends of lines with bends. A
 * line that lacks a card is left out.
 * Given the answer from before an edit, only what the edit changed is worked out again.
 */
export function assignEdgeAnchors(
  edges: readonly JoinedLine[],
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
    [...lines].flatMap(([id, { source, target }]) => {
      if (source.led) return []
      const [from, to] = [slots.get(source)!, slots.get(target)!]
      const same = held?.slots.get(source) === from && held.slots.get(target) === to && before?.get(id)
      return [[id, same || anchorsOf(source, from, target, to)] as const]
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

function isStill({ edge, source, target }: LineEnds, now: JoinedLine, from: Rect, to: Rect): boolean {
  return (
    edge.sourceId === now.sourceId &&
    edge.targetId === now.targetId &&
    edge.sourceSide === now.sourceSide &&
    edge.targetSide === now.targetSide &&
    edge.waypoints === now.waypoints &&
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

function endsOf(edge: JoinedLine, sourceRect: Rect, targetRect: Rect): LineEnds {
  const [first, last] = [edge.waypoints?.[0], edge.waypoints?.at(-1)]
  if (first && last) {
    const led = (cardId: string, rect: Rect, bend: Point, fixed: Side | undefined): SideEnd => {
      const { position, x, y } = routeEndAnchor(rect, bend, fixed)
      return { id: edge.id, place: `${position} ${cardId}`, rect, side: position, other: bend, led: { x, y } }
    }
    return {
      edge,
      source: led(edge.sourceId, sourceRect, first, edge.sourceSide),
      target: led(edge.targetId, targetRect, last, edge.targetSide),
    }
  }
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
    const led = ends.flatMap((end) => end.led ?? [])
    const free = ends.filter((end) => !end.led).toSorted((a, b) => goal(a) - goal(b) || byId(a.id, b.id))
    const open = openSlots(free, led)
    free.forEach((end, i) => slots.set(end, open[i]!))
  }
  return slots
}

/** Evenly along the side, in so many places that enough of them are off the ends that cannot move. */
function openSlots(ends: readonly SideEnd[], taken: readonly Point[]): readonly Point[] {
  const [end] = ends
  if (!end) return []
  const slotsAmong = (n: number) => Array.from({ length: n }, (_, i) => slotAnchor(end.rect, end.side, i, n))
  const isOpen = (slot: Point) => taken.every((end) => distanceBetween(slot, end) >= TOO_NEAR)
  const most = 4 * (ends.length + taken.length)
  for (let n = ends.length; n <= most; n++) {
    const open = slotsAmong(n).filter(isOpen)
    if (open.length < ends.length) continue
    return ends.map((_, i) => open[Math.floor(((i + 0.5) * open.length) / ends.length)]!)
  }
  return slotsAmong(ends.length)
}
