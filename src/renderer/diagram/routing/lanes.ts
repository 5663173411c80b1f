import type { Rect } from '#renderer/geometry/rectangles.ts'

import type { Axis } from './drawnLegs.ts'

/** How far lanes lie apart: there is room for a head between them. */
export const APART = 12
/** How near to a card a lane runs. */
export const FROM_CARDS = 8
/** Where there is much room the lanes lie further apart, with so many to either side of the middle. */
const MOST_BESIDE = 6
/** A gap between the edges of two cards that is narrower gets no lane. */
const LEAST_GAP = 4

/** So much more a line costs in each lane further from the middle, where it reads best. */
const ASIDE = 0.05
/** Lines that run around everything can hardly be followed. */
const AROUND = 1

/** Where lines can run across the axis, in their order. */
export interface Lanes {
  readonly at: Float64Array
  /** What the length of a line costs there. */
  readonly price: Float64Array
}

/** Between each two edges of cards, so that cards that are level share their lanes. */
export function lanesBetween(
  cards: readonly Rect[],
  { along, length }: Axis,
  inner: Rect,
  outer: Rect,
): Lanes {
  const ends = [...cards, outer].flatMap((rect) => [rect[along], rect[along] + rect[length]])
  const edges = ends.toSorted((a, b) => a - b)
  const lanes = edges.slice(1).flatMap((end, i) => {
    const gap = end - edges[i]!
    if (gap < LEAST_GAP) return []
    const middle = end - gap / 2
    const room = Math.max(0, gap / 2 - FROM_CARDS)
    const beside = Math.min(MOST_BESIDE, Math.floor(room / APART))
    const apart = Math.min(room / Math.max(1, beside), 2 * APART)
    return Array.from({ length: 2 * beside + 1 }, (_, lane) => {
      const at = middle + (lane - beside) * apart
      const isAround = at < inner[along] || at > inner[along] + inner[length]
      return { at, price: 1 + ASIDE * Math.abs(lane - beside) + (isAround ? AROUND : 0) }
    })
  })
  return {
    at: Float64Array.from(lanes, ({ at }) => at),
    price: Float64Array.from(lanes, ({ price }) => price),
  }
}

/** The first lane that does not lie before the place. */
export function firstLaneFrom({ at }: Lanes, place: number): number {
  let [from, to] = [0, at.length]
  while (from < to) {
    const middle = (from + to) >> 1
    if (at[middle]! < place) from = middle + 1
    else to = middle
  }
  return from
}
