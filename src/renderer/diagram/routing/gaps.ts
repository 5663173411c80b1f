import type { Rect } from '#renderer/geometry/rectangles.ts'

import type { Axis } from './drawnLegs.ts'

/** Edges that lie nearer together count as one. */
const LEAST_GAP = 1
/** Where cards stand without any order, each has edges of its own, and so many gaps would only take time. */
const MOST_EDGES = 150
/** Lines that run around everything can hardly be followed. */
const AROUND = 600

/** The gaps between the edges of obstacles, in which lines run across the axis; those that are level share them. */
export interface Gaps {
  readonly middle: Float64Array
  readonly end: Float64Array
  /** What a line costs more that runs there. */
  readonly price: Float64Array
}

export function gapsBetween(
  obstacles: readonly Rect[],
  { along, length }: Axis,
  inner: Rect,
  outer: Rect,
): Gaps {
  const edges = new Set([...obstacles, outer].flatMap((rect) => [rect[along], rect[along] + rect[length]]))
  const least = edges.size > MOST_EDGES ? outer[length] / (2 * MOST_EDGES) : LEAST_GAP
  const ends: number[] = []
  let from = outer[along]
  for (const end of Float64Array.from(edges).sort()) {
    if (end - from < least) continue
    ends.push(end)
    from = end
  }
  const middles = ends.map((end, i) => (end + (ends[i - 1] ?? outer[along])) / 2)
  const isAround = (at: number) => at < inner[along] || at > inner[along] + inner[length]
  return {
    middle: Float64Array.from(middles),
    end: Float64Array.from(ends),
    price: Float64Array.from(middles, (at) => (isAround(at) ? AROUND : 0)),
  }
}

/** How many of these places, which stand in their order, lie before the given one. */
export function countBefore(places: Float64Array, given: number): number {
  let [from, to] = [0, places.length]
  while (from < to) {
    const middle = (from + to) >> 1
    if (places[middle]! < given) from = middle + 1
    else to = middle
  }
  return from
}
