import { drawnPolyline } from '#renderer/geometry/drawnPolyline.ts'
import { routeEndAnchor } from '#renderer/geometry/lineEnds.ts'
import type { Point } from '#renderer/geometry/rectangles.ts'
import { AXIS_EPSILON, legAxis } from '#renderer/geometry/segments.ts'
import { isHorizontalSide, type Side } from '#renderer/geometry/sides.ts'

import { cardOf, type Connector, frameAround, type RoutingBoard } from './tiers.ts'
import type { Way } from './ways.ts'

/** How near to the corner of its card a line may end. */
const FROM_CORNER = 8
const FROM_FRAME = 8
/** As far as a line may leave its lane. */
const REACH = 160
/** Before its card a line runs straight for so long, or its head would lie in the bend; in a narrow lane for less. */
const HEAD_ROOM = 18
const LEAST_HEAD_ROOM = 8

export const LEVEL = { along: 'x', length: 'width', across: 'y', depth: 'height' } as const
export const UPRIGHT = { along: 'y', length: 'height', across: 'x', depth: 'width' } as const
export type Axis = typeof LEVEL | typeof UPRIGHT

/** A straight part of a line, which can move across itself. */
export interface Leg {
  readonly id: string
  /** Which bends of its line move with it. */
  readonly bends: readonly number[]
  readonly at: number
  readonly from: number
  readonly to: number
  /** How far it can move. */
  readonly least: number
  readonly most: number
  /** The same where lines are many and the lane is narrow. */
  readonly crowded: () => { readonly least: number; readonly most: number }
  /** To which side its line turns off at either end; 0 where it ends there. */
  readonly turns: readonly [number, number]
}

/** A straight line has a point in its middle, by which it can slide along its cards. */
export function withMiddle({ source, target }: Connector, way: Way): Way {
  if (way.length > 0 || source.side || target.side || legAxis(source.at, target.at) === 'diagonal') return way
  return [{ x: (source.at.x + target.at.x) / 2, y: (source.at.y + target.at.y) / 2 }]
}

/** The whole way of a line with bends, from card to card. */
export function drawnOn(board: RoutingBoard, { source, target }: Connector, way: Way): Way {
  return drawnPolyline(way, cardOf(board, source), cardOf(board, target), {
    ...(source.side && { sourceSide: source.side }),
    ...(target.side && { targetSide: target.side }),
  })
}

/** The legs of a line along the axis. An end on a fixed side slides along that side, as any other. */
export function legsOf(board: RoutingBoard, line: Connector, way: Way, axis: Axis): Leg[] {
  const { source, target } = line
  const [first, last] = [way[0], way.at(-1)]
  if (!first || !last) return []
  const { along, across, depth } = axis
  const [sourceCard, targetCard] = [cardOf(board, source), cardOf(board, target)]
  const points = [
    ...(source.side ? [] : [routeEndAnchor(sourceCard, first)]),
    ...way,
    ...(target.side ? [] : [routeEndAnchor(targetCard, last)]),
  ]
  const frame = frameAround(board, line)
  const firstBend = source.side ? 0 : 1
  const end = points.length - 1

  return runsAlong(points, axis).map(([start, stop]) => {
    const [from, to] = [points[start]!, points[stop]!]
    const at = from[across]
    const isFixed = (start === 0 && liesOn(source.side, axis)) || (stop === end && liesOn(target.side, axis))
    const slides = [start === 0 && sourceCard, stop === end && targetCard].filter((card) => card !== false)
    const ahead = [start === 1 && sourceCard, stop === end - 1 && targetCard].filter((card) => card !== false)
    const turns = [
      start === 0 ? 0 : Math.sign(points[start - 1]![across] - at),
      stop === end ? 0 : Math.sign(points[stop + 1]![across] - at),
    ] as const
    const within = (headRoom: number) => {
      if (isFixed) return { least: at, most: at }
      let [least, most] = [at - REACH, at + REACH]
      const between = (from: number, to: number) => {
        least = Math.max(least, from)
        most = Math.min(most, to)
      }
      if (frame) between(frame[across] + FROM_FRAME, frame[across] + frame[depth] - FROM_FRAME)
      for (const card of slides) between(card[across] + FROM_CORNER, card[across] + card[depth] - FROM_CORNER)
      // A leg that turns off to its card keeps the length of an arrowhead from it.
      for (const card of ahead) {
        const end = card[across] + card[depth]
        if (at >= end) between(end + headRoom, Infinity)
        else if (at <= card[across]) between(-Infinity, card[across] - headRoom)
      }
      return { least, most }
    }
    return {
      id: line.id,
      bends: way.flatMap((_, bend) => (bend + firstBend >= start && bend + firstBend <= stop ? [bend] : [])),
      at,
      from: Math.min(from[along], to[along]),
      to: Math.max(from[along], to[along]),
      ...within(HEAD_ROOM),
      crowded: () => within(LEAST_HEAD_ROOM),
      turns: from[along] < to[along] ? turns : ([turns[1], turns[0]] as const),
    }
  })
}

function liesOn(side: Side | undefined, axis: Axis): boolean {
  return side !== undefined && isHorizontalSide(side) === (axis === LEVEL)
}

/** The legs of a line that stays as it is drawn. */
export function fixedLegsOf(way: Way, axis: Axis): Leg[] {
  const { along, across } = axis
  return runsAlong(way, axis).map(([start, stop]) => {
    const [from, to] = [way[start]!, way[stop]!]
    const at = from[across]
    return {
      id: '',
      bends: [],
      at,
      from: Math.min(from[along], to[along]),
      to: Math.max(from[along], to[along]),
      least: at,
      most: at,
      crowded: () => ({ least: at, most: at }),
      turns: [0, 0],
    }
  })
}

/** The first and last point of each straight part. */
function runsAlong(points: readonly Point[], { along, across }: Axis): [number, number][] {
  const runs: [number, number][] = []
  for (let i = 1; i < points.length; i++) {
    const [from, to] = [points[i - 1]!, points[i]!]
    const isAlong =
      Math.abs(from[across] - to[across]) <= AXIS_EPSILON && Math.abs(from[along] - to[along]) > AXIS_EPSILON
    if (!isAlong) continue
    const before = runs.at(-1)
    if (before?.[1] === i - 1) before[1] = i
    else runs.push([i - 1, i])
  }
  return runs
}
