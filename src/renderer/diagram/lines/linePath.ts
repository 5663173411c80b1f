import { getBezierPath, getSmoothStepPath, getStraightPath, type Position } from '@xyflow/react'

import { closestSides, type EdgeAnchors } from '#renderer/geometry/closestSides.ts'
import { drawnPolyline, roundedPolylinePath } from '#renderer/geometry/drawnPolyline.ts'
import { routeRadius } from '#renderer/geometry/lineRoutes.ts'
import { polylineMidpoint } from '#renderer/geometry/polyline.ts'
import type { Point, Rect } from '#renderer/geometry/rectangles.ts'
import { distanceToSegment } from '#renderer/geometry/segments.ts'
import { isHorizontalSide, NORMALS, type Side } from '#renderer/geometry/sides.ts'
import { type ArrowPlace, arrowAt } from '#renderer/kit/lines/Line.tsx'

import type { LineData } from '../items/boardItems.ts'
import { facingSides } from './facingSides.ts'
import { wayAround } from './wayAround.ts'

/** A line as it is drawn between two cards. */
export interface LineWay {
  readonly d: string
  /** Its corners with both ends; a line without bends has the ends only. */
  readonly points: readonly Point[]
  readonly labelAt: Point
  /** For a line without bends: the axis on which it leaves its source. */
  readonly exitAxis?: 'horizontal' | 'vertical'
  readonly start: ArrowPlace
  readonly end: ArrowPlace
}

const ALIGNED = 1
const SOFT_CORNER = 8
/** Lines that share a side meet it as far beside the place that the router knew. */
const LABEL_OFF_LINE = 24
/** How far a line runs out before it turns: within the narrow lane between cards that were set side by side. */
const OUT_OF_CARD = 12

export function lineWay(data: LineData, source: Rect, target: Rect): LineWay {
  return data.waypoints.length > 0 ? bentWay(data, source, target) : plainWay(data, source, target)
}

/** Where the label of a line stands. What the router placed on a way that the line has left since would seem another's. */
export function labelOn({ labelPosition, routeSource }: LineData, { points, labelAt }: LineWay): Point {
  if (!labelPosition || routeSource === 'manual') return labelPosition ?? labelAt
  const isOnLine = points.some(
    (to, i) => i > 0 && distanceToSegment(labelPosition, points[i - 1]!, to) <= LABEL_OFF_LINE,
  )
  return isOnLine ? labelPosition : labelAt
}

function bentWay(data: LineData, source: Rect, target: Rect): LineWay {
  const points = drawnPolyline(data.waypoints, source, target, data)
  const [first, last] = [points[0]!, points.at(-1)!]
  const radius =
    data.routing === 'orthogonal'
      ? 0
      : routeRadius({ relationId: '', waypoints: data.waypoints, source: data.routeSource })
  return {
    d: roundedPolylinePath(points, radius),
    points,
    labelAt: polylineMidpoint(points),
    start: arrowAt(points[1] ?? last, first),
    end: arrowAt(points.at(-2) ?? first, last),
  }
}

function plainWay({ routing, anchors, ...data }: LineData, source: Rect, target: Rect): LineWay {
  const sides = data.unlanded ? { ...facingSides(source, target), ...data } : data
  // A line that is alone on its sides has its slots in their middles.
  const ends = anchors && meetsBoth(anchors, source, target) ? anchors : closestSides(source, target, sides)
  const lane = laneBetween(ends)
  // Between other sides the straight way would lie on the edge of a card.
  const isAligned =
    lane !== undefined &&
    (Math.abs(ends.sourceX - ends.targetX) < ALIGNED || Math.abs(ends.sourceY - ends.targetY) < ALIGNED)
  const isStraight = routing === 'straight' || (routing !== 'curved' && isAligned)

  const from = { x: ends.sourceX, y: ends.sourceY }
  const to = { x: ends.targetX, y: ends.targetY }
  const [d, x, y] = isStraight
    ? getStraightPath(ends)
    : routing === 'curved'
      ? getBezierPath(onSides(ends))
      : steppedPath(ends, [source, target], lane, routing === 'orthogonal' ? 0 : SOFT_CORNER)
  return {
    d,
    points: [from, to],
    labelAt: { x, y },
    exitAxis: isHorizontalSide(ends.sourcePosition) ? 'vertical' : 'horizontal',
    start: isStraight ? arrowAt(to, from) : { ...from, angle: INWARDS[ends.sourcePosition] },
    end: isStraight ? arrowAt(from, to) : { ...to, angle: INWARDS[ends.targetPosition] },
  }
}

function steppedPath(
  ends: EdgeAnchors,
  cards: readonly [source: Rect, target: Rect],
  lane: number | undefined,
  borderRadius: number,
): readonly [d: string, x: number, y: number, ...unknown[]] {
  const around = wayAround(ends, cards, OUT_OF_CARD)
  if (around) {
    const { x, y } = polylineMidpoint(around)
    return [roundedPolylinePath(around, borderRadius), x, y]
  }
  return getSmoothStepPath({
    ...onSides(ends),
    // Half way through its lane at the latest; else the line would run to and fro.
    offset: lane === undefined ? OUT_OF_CARD : Math.min(OUT_OF_CARD, lane / 2),
    stepPosition: stepOf(ends, ...cards),
    borderRadius,
  })
}

/** As the canvas library names sides. */
function onSides({ sourcePosition, targetPosition, ...ends }: EdgeAnchors) {
  return {
    ...ends,
    sourcePosition: sourcePosition as Position,
    targetPosition: targetPosition as Position,
  }
}

/** The room between two sides that face each other. */
function laneBetween({ sourcePosition, targetPosition, ...ends }: EdgeAnchors): number | undefined {
  const [out, into] = [NORMALS[sourcePosition], NORMALS[targetPosition]]
  const lane = out.x * (ends.targetX - ends.sourceX) + out.y * (ends.targetY - ends.sourceY)
  return out.x + into.x === 0 && out.y + into.y === 0 && lane > 0 ? lane : undefined
}

/**
 * Which share of its lane a line runs before it steps over. Lines that share a side each have their own, in the order
 * in which none crosses another: two opposite lines would else read as one.
 */
function stepOf(ends: EdgeAnchors, source: Rect, target: Rect): number {
  const { sourceX, sourceY, targetX, targetY } = ends
  const isUpright = isHorizontalSide(ends.sourcePosition)
  const [length, from, to] = isUpright
    ? (['width', sourceX - source.x, targetX - target.x] as const)
    : (['height', sourceY - source.y, targetY - target.y] as const)
  const slots = [from / source[length], to / target[length]] as const
  // On the long side of an application lines of many cards meet, of which only their slots there are all different.
  const slot =
    source[length] > 2 * target[length]
      ? slots[0]
      : target[length] > 2 * source[length]
        ? slots[1]
        : (slots[0] + slots[1]) / 2
  return (isUpright ? targetX > sourceX : targetY > sourceY) ? 1 - slot : slot
}

const INWARDS: Readonly<Record<Side, number>> = { left: 0, top: 90, right: 180, bottom: -90 }

/** While a card is dragged or sized, the slots of its lines lie where it was. */
function meetsBoth(anchors: EdgeAnchors, source: Rect, target: Rect): boolean {
  return (
    liesOn(source, anchors.sourcePosition, { x: anchors.sourceX, y: anchors.sourceY }) &&
    liesOn(target, anchors.targetPosition, { x: anchors.targetX, y: anchors.targetY })
  )
}

function liesOn({ x, y, width, height }: Rect, side: Side, point: Point): boolean {
  if (isHorizontalSide(side)) {
    const edge = side === 'top' ? y : y + height
    return Math.abs(point.y - edge) < ALIGNED && point.x >= x && point.x <= x + width
  }
  const edge = side === 'left' ? x : x + width
  return Math.abs(point.x - edge) < ALIGNED && point.y >= y && point.y <= y + height
}
