import {
  expandRect,
  type Point,
  type Rect,
  rectHolds,
  rectsIntersect,
  type Size,
} from '#renderer/geometry/rectangles.ts'

/** How far the ring stands off the control. */
export const RING = 4
/** The least distance between the card and the edges of the window. */
export const MARGIN = 16
/** Between ring and tag, tag and card, and under a bar. */
const GAP = 6
/** A control this low is a row: its neighbours at the sides belong to it. */
const ROW = 56

export interface Surroundings {
  readonly view: Size
  /** What the card may not cover. */
  readonly panels: readonly Rect[]
  /** The same, but the card gives way to them downwards. */
  readonly bars: readonly Rect[]
  /** The cards that are drawn on a board. */
  readonly boardCards?: readonly Rect[]
  /** Headings, which the word at the ring leaves readable. */
  readonly headings?: readonly Rect[]
  readonly card: Size
  /** The word that stands at the ring. */
  readonly tag: Size
}

export interface CardPlace {
  readonly card: Point
  readonly tag: Point
  /** The card is so near that no line has to lead from it to the control. */
  readonly isBeside: boolean
}

type Side = 'above' | 'below' | 'left' | 'right'

/** Where the card stands beside a control without hiding it, the panels or the bars. */
export function cardPlace(control: Rect, around: Surroundings): CardPlace {
  const { view, panels, bars, card } = around
  const ring = expandRect(control, RING)
  const inside = within(view)
  const obstacles = [...panels, ...bars]
  const isFree = (box: Rect) =>
    rectHolds(inside, box) && ![ring, ...obstacles].some((other) => rectsIntersect(box, other))

  const sides: readonly Side[] =
    ring.height <= ROW ? ['below', 'above', 'right', 'left'] : ['right', 'left', 'below', 'above']
  for (const side of sides) {
    const next = beside(side, ring, around)
    const box = pastBars(next, bars)
    if (rectHolds(inside, next) && isFree(box))
      return { card: box, tag: tagBeside(side, ring, box, around), isBeside: true }
  }

  // Of a whole board the step needs any of its cards.
  const needed = (around.boardCards ?? []).filter((other) => rectHolds(ring, other))
  const taken = [...obstacles, ...needed]
  const shown = common(ring, inside)
  const free = shown && spots(shown, taken, card).find((box) => coveredBy(box, taken) === 0)
  // Also beside the control, past the panel in which it lies.
  const level = { ...ring, y: kept(ring.y, MARGIN, view.height - MARGIN - card.height), height: 0 }
  const box = free ??
    best(spots(inside, [...taken, level], card), (spot) => [
      coveredBy(spot, needed),
      coveredBy(spot, obstacles),
      overlap(spot, ring),
      apart(spot, ring),
    ]) ?? { ...card, x: MARGIN, y: MARGIN }
  return { card: box, tag: tagInside(ring, box, obstacles, around), isBeside: free !== undefined }
}

/** Where a card stands that belongs to no control: at home, or else nearest to it without hiding panels and bars. */
export function restingPlace(home: Point, { view, panels, bars, card }: Omit<Surroundings, 'tag'>): Point {
  const obstacles = [...panels, ...bars]
  const atHome = { ...card, ...home }
  const places = [atHome, ...spots(within(view), obstacles, card)]
  return best(places, (spot) => [coveredBy(spot, obstacles), apart(spot, atHome)]) ?? home
}

const within = ({ width, height }: Size): Rect => ({
  x: MARGIN,
  y: MARGIN,
  width: width - 2 * MARGIN,
  height: height - 2 * MARGIN,
})

/** The place whose first number is the least; where these are the same, the next one tells. */
const best = (places: readonly Rect[], worth: (place: Rect) => readonly number[]): Rect | undefined =>
  places
    .map((place) => ({ place, worth: worth(place) }))
    .toSorted(({ worth: one }, { worth: other }) => firstDifference(one, other))[0]?.place

const coveredBy = (box: Rect, obstacles: readonly Rect[]) =>
  sum(obstacles.map((other) => overlap(box, other)))

/** Of crossed bounds the least wins, so that what is too large keeps its beginning. */
const kept = (value: number, least: number, most: number) => Math.max(least, Math.min(value, most))

function beside(side: Side, ring: Rect, { view, card, tag }: Surroundings): Rect {
  const x = kept(ring.x, MARGIN, view.width - MARGIN - card.width)
  const y = kept(ring.y, MARGIN, view.height - MARGIN - card.height)
  const [across, down] = [tag.width + 2 * GAP, tag.height + 2 * GAP]
  switch (side) {
    case 'above':
      return { ...card, x, y: ring.y - down - card.height }
    case 'below':
      return { ...card, x, y: ring.y + ring.height + down }
    case 'left':
      return { ...card, x: ring.x - across - card.width, y }
    case 'right':
      return { ...card, x: ring.x + ring.width + across, y }
  }
}

/** Under the bars that the card would cover; each may push it onto the next. */
function pastBars(box: Rect, bars: readonly Rect[]): Rect {
  return bars.reduce((at) => {
    const met = bars.filter((bar) => rectsIntersect(at, bar))
    return met.length === 0 ? at : { ...at, y: Math.max(...met.map((bar) => bar.y + bar.height + GAP)) }
  }, box)
}

/** In the gap between ring and card, where the two stand next to each other. */
function tagBeside(side: Side, ring: Rect, card: Point, { tag }: Surroundings): Point {
  const x = kept(card.x, ring.x, ring.x + ring.width - tag.width)
  const y = kept(card.y, ring.y, ring.y + ring.height - tag.height)
  switch (side) {
    case 'above':
      return { x, y: ring.y - GAP - tag.height }
    case 'below':
      return { x, y: ring.y + ring.height + GAP }
    case 'left':
      return { x: ring.x - GAP - tag.width, y }
    case 'right':
      return { x: ring.x + ring.width + GAP, y }
  }
}

/** In the corner of the ring that is nearest to the card, and free if there is such a one. */
function tagInside(ring: Rect, card: Rect, obstacles: readonly Rect[], around: Surroundings): Point {
  const { view, tag, headings = [] } = around
  // Inside of a row it would hide what is to be pressed.
  if (ring.height <= ROW) {
    const above = { x: ring.x, y: ring.y - GAP - tag.height }
    const isFree =
      above.y >= MARGIN && !headings.some((heading) => rectsIntersect({ ...above, ...tag }, heading))
    return isFree ? above : { x: ring.x, y: ring.y + ring.height + GAP }
  }
  const shown = common(ring, { x: 0, y: 0, ...view }) ?? ring
  const [left, right] = [shown.x + GAP, shown.x + shown.width - GAP - tag.width]
  const [top, bottom] = [shown.y + GAP, shown.y + shown.height - GAP - tag.height]
  const far = ({ x, y }: Point) =>
    Math.hypot(x + tag.width / 2 - card.x - card.width / 2, y + tag.height / 2 - card.y - card.height / 2)
  const corners = [
    { x: left, y: top },
    { x: right, y: top },
    { x: left, y: bottom },
    { x: right, y: bottom },
  ].toSorted((one, other) => far(one) - far(other))
  const isClear = (at: Point) =>
    ![card, ...obstacles].some((other) => rectsIntersect({ ...at, ...tag }, other))
  return corners.find(isClear) ?? corners[0]!
}

/** Places for a box in the corners of a region and along what stands in it, from the bottom right on. */
function spots(region: Rect, obstacles: readonly Rect[], { width, height }: Size): readonly Rect[] {
  const across = [
    region.x + region.width - width,
    region.x,
    ...obstacles.flatMap((other) => [other.x - GAP - width, other.x + other.width + GAP]),
  ]
  const down = [
    region.y + region.height - height,
    region.y,
    ...obstacles.flatMap((other) => [other.y - GAP - height, other.y + other.height + GAP]),
  ]
  return down
    .flatMap((y) => across.map((x) => ({ x, y, width, height })))
    .filter((box) => rectHolds(region, box))
}

function common(one: Rect, other: Rect): Rect | undefined {
  const [x, y] = [Math.max(one.x, other.x), Math.max(one.y, other.y)]
  const width = Math.min(one.x + one.width, other.x + other.width) - x
  const height = Math.min(one.y + one.height, other.y + other.height) - y
  return width > 0 && height > 0 ? { x, y, width, height } : undefined
}

function overlap(one: Rect, other: Rect): number {
  const both = common(one, other)
  return both ? both.width * both.height : 0
}

/** How far the middles of two boxes lie from each other. */
const apart = (one: Rect, other: Rect) =>
  Math.hypot(
    one.x + one.width / 2 - other.x - other.width / 2,
    one.y + one.height / 2 - other.y - other.height / 2,
  )

const firstDifference = (one: readonly number[], other: readonly number[]) =>
  one.map((value, at) => value - other[at]!).find((difference) => difference !== 0) ?? 0

const sum = (values: readonly number[]) => values.reduce((total, value) => total + value, 0)
