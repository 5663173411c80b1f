import {
  clamp,
  distanceBetween,
  type Point,
  type Rect,
  rectsIntersect,
  type Size,
} from '#renderer/geometry/rectangles.ts'
import { legAxis, type LegAxis } from '#renderer/geometry/segments.ts'
import { sideAnchors } from '#renderer/geometry/sides.ts'
import { arrowAt } from '#renderer/kit/lines/Line.tsx'

import type { LineWay } from './linePath.ts'

/*
 * Where the label of a chosen line stands, and the pills by which its legs are dragged, so that none covers another.
 * Places are in board units; sizes are in pixels of the screen, and `scale` is the board units in one pixel.
 */

const CHIP_CLEARANCE = 24
const PILL = { along: 18, across: 8 }
/** Where a pill takes the press. */
const PRESSED = { along: 24, across: 16 }
/** The square on each side of a card from which a new line is drawn. */
const START = 16
const GAP = 4
/** The grip by which the end of a line is led to another card, and how far from its card that lies. */
const GRIP = { away: 18, radius: 10 }

/** The label, with its size once that is known. */
export interface Chip {
  readonly at: Point
  readonly size?: Size | undefined
}

/** The handle of one leg, which lies along it. */
export interface Pill {
  readonly isShown: boolean
  readonly at: Point
  readonly axis: LegAxis
  /** In degrees. */
  readonly angle: number
}

interface Leg {
  readonly from: Point
  readonly to: Point
  readonly axis: LegAxis
}

/** The handles of all legs of a line, each on its leg, clear of the label and of where its cards begin new lines. */
export function pillsOn(way: LineWay, chip: Chip, cards: readonly Rect[], scale: number): Pill[] {
  const starts = startsOf(cards, scale)
  return legPills(way, chip, scale).map((pill) => {
    const box = boxOf(pill.at, pillSize(pill.axis, PRESSED), scale)
    return { ...pill, isShown: pill.isShown && !starts.some((rect) => rectsIntersect(box, rect)) }
  })
}

function startsOf(cards: readonly Rect[], scale: number): readonly Rect[] {
  const places = cards.flatMap((card) => Object.values(sideAnchors(card)))
  return places.map((at) => boxOf(at, { width: START, height: START }, scale))
}

/** As the styles of the board place them. */
function gripsOf({ start, end }: LineWay, scale: number): readonly Rect[] {
  const quarter = distanceBetween(start, end) / scale / 4
  const radius = clamp(quarter - 4, 4, GRIP.radius)
  const size = { width: 2 * radius, height: 2 * radius }
  const away = Math.min(GRIP.away, quarter + 4) * scale
  return [start, end].map(({ x, y, angle }) => {
    const inwards = (angle * Math.PI) / 180
    return boxOf({ x: x - Math.cos(inwards) * away, y: y - Math.sin(inwards) * away }, size, scale)
  })
}

function legPills({ points, exitAxis, labelAt }: LineWay, chip: Chip, scale: number): Pill[] {
  if (!exitAxis) {
    return points.slice(1).map((to, index) => {
      const from = points[index]!
      const leg = { from, to, axis: legAxis(from, to) }
      const grips = { first: index === 0, last: index === points.length - 2 }
      const room = besideGrips(leg, grips, scale)
      return {
        isShown: !(grips.first || grips.last) || lengthOf(room) >= PILL.along * scale,
        at: legPillAt(room, chip, scale),
        axis: leg.axis,
        angle: arrowAt(from, to).angle,
      }
    })
  }
  // A line that steps from one side to another is dragged by its middle part, which lies across its ends.
  const [from, to] = [points[0]!, points.at(-1)!]
  const isLevel = legAxis(from, to) === exitAxis
  const axis = isLevel === (exitAxis === 'horizontal') ? 'horizontal' : 'vertical'
  const room = besideGrips({ from, to, axis }, { first: isLevel, last: isLevel }, scale)
  return [
    {
      isShown: !isLevel || lengthOf(room) >= PILL.along * scale,
      at: pillClearOfChip(labelAt, room, chip, scale),
      axis,
      angle: axis === 'horizontal' ? 0 : 90,
    },
  ]
}

/** What is left of a leg beside the grips at those of its ends that meet a card. */
function besideGrips(leg: Leg, { first, last }: { first: boolean; last: boolean }, scale: number): Leg {
  const share = Math.min(((GRIP.away + GRIP.radius) * scale) / lengthOf(leg), first && last ? 0.5 : 1)
  const towards = (from: Point, to: Point) => ({
    x: from.x + (to.x - from.x) * share,
    y: from.y + (to.y - from.y) * share,
  })
  return {
    ...leg,
    ...(first && { from: towards(leg.from, leg.to) }),
    ...(last && { to: towards(leg.to, leg.from) }),
  }
}

function legPillAt(leg: Leg, chip: Chip, scale: number): Point {
  return leg.axis === 'diagonal' || !chip.size
    ? segmentHandleAt(leg, chip.at)
    : pillClearOfChip(middleOf(leg), leg, chip, scale)
}

function lengthOf({ from, to }: Pick<Leg, 'from' | 'to'>): number {
  return distanceBetween(from, to)
}

function middleOf({ from, to }: Leg): Point {
  return { x: (from.x + to.x) / 2, y: (from.y + to.y) / 2 }
}

/** The middle of the leg, or beside it where the label stands there and the leg is long enough. */
function segmentHandleAt(leg: Leg, chipAt: Point): Point {
  const { from, to } = leg
  const middle = middleOf(leg)
  const isClear = distanceBetween(middle, chipAt) >= CHIP_CLEARANCE
  if (isClear || lengthOf(leg) < 2 * CHIP_CLEARANCE) return middle
  return { x: from.x + (to.x - from.x) / 4, y: from.y + (to.y - from.y) / 4 }
}

/** Slides the pill along its leg, to just before or just after the label that covers it. */
function pillClearOfChip(middle: Point, { from, to, axis }: Leg, chip: Chip, scale: number): Point {
  if (!chip.size || axis === 'diagonal') return middle
  if (!rectsIntersect(boxOf(middle, pillSize(axis), scale), boxOf(chip.at, chip.size, scale))) return middle

  const [along, length] = axis === 'horizontal' ? (['x', 'width'] as const) : (['y', 'height'] as const)
  const apart = (chip.size[length] / 2 + PILL.along / 2 + GAP) * scale
  const half = (PILL.along / 2) * scale
  const least = Math.min(from[along], to[along])
  const most = Math.max(from[along], to[along])
  const [place] = [chip.at[along] + apart, chip.at[along] - apart]
    .filter((at) => at - half >= least && at + half <= most)
    .toSorted((one, other) => Math.abs(one - middle[along]) - Math.abs(other - middle[along]))
  return place === undefined ? middle : { ...middle, [along]: place }
}

/** Moves the label off what can be pressed under it, and beside the two cards of its line if it can. */
export function chipClearOfPills(
  chip: Chip,
  way: LineWay,
  pills: readonly Pill[],
  cards: readonly Rect[],
  scale: number,
): Point {
  const { at, size } = chip
  if (!size) return at
  const shown = pills.filter(({ isShown }) => isShown)
  const taken = [
    ...shown.map((pill) => boxOf(pill.at, pillSize(pill.axis), scale)),
    ...startsOf(cards, scale),
    ...gripsOf(way, scale),
  ]
  const box = (place: Point) => boxOf(place, size, scale)
  const covers = (place: Point, rects: readonly Rect[]) =>
    rects.some((rect) => rectsIntersect(box(place), rect))
  const overlapped = taken.filter((rect) => rectsIntersect(box(at), rect))
  if (overlapped.length === 0) return at

  const { width, height } = box(at)
  const gap = GAP * scale
  const places = overlapped
    .flatMap((rect) => [
      { x: at.x, y: rect.y - gap - height / 2 },
      { x: at.x, y: rect.y + rect.height + gap + height / 2 },
      { x: rect.x - gap - width / 2, y: at.y },
      { x: rect.x + rect.width + gap + width / 2, y: at.y },
    ])
    .filter((place) => !covers(place, taken))
  const besideCards = places.filter((place) => !covers(place, cards))
  const choice = besideCards.length > 0 ? besideCards : places
  const distance = (place: Point) => distanceBetween(at, place)
  // Places that are as good as equal would let the label jump between them at every drawing.
  return (
    choice.reduce<Point | undefined>(
      (best, place) => (best && distance(place) >= distance(best) - scale / 2 ? best : place),
      undefined,
    ) ?? at
  )
}

function pillSize(axis: LegAxis, { along, across } = PILL): Size {
  if (axis === 'diagonal') return { width: along, height: along }
  return axis === 'horizontal' ? { width: along, height: across } : { width: across, height: along }
}

function boxOf({ x, y }: Point, size: Size, scale: number): Rect {
  const [width, height] = [size.width * scale, size.height * scale]
  return { x: x - width / 2, y: y - height / 2, width, height }
}
