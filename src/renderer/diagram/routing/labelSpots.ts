import { closestSideToPoint } from '#renderer/geometry/closestSides.ts'
import { routeEndAnchor } from '#renderer/geometry/lineEnds.ts'
import {
  expandRect,
  type Point,
  type Rect,
  rectCenter,
  rectsIntersect,
  type Size,
} from '#renderer/geometry/rectangles.ts'

/** What the board's own type takes, so that a label need not be drawn to be measured. */
const CHAR_WIDTH = 5.4
const HORIZONTAL_PADDING = 12
const MAX_CHIP_WIDTH = 315
const LINE_HEIGHT = 16
const PROTOCOL_LINE_HEIGHT = 12
/** Air between a label and what it keeps clear of. */
const LABEL_MARGIN = 4

const SAMPLES = 64
/** On most lines the first spot is then the best; of two as far from the middle the one nearer to the source. */
const FROM_MIDDLE = Array.from({ length: SAMPLES + 1 }, (_, step) => step).toSorted(
  (a, b) => Math.abs(a - SAMPLES / 2) - Math.abs(b - SAMPLES / 2),
)
const CLEAR = 2_000_000
const IN_GAP = 1_000_000

interface Labelled {
  readonly label?: string
  readonly protocol?: string
}

/** The size of a line's label; nothing for a line without words. */
export function edgeLabelSize({ label = '', protocol = '' }: Labelled): Size | undefined {
  const [words, how] = [label.trim(), protocol.trim()]
  if (words === '') return undefined
  const widest = Math.max(...[...words.split('\n'), how].map((line) => line.length))
  return {
    width: Math.min(MAX_CHIP_WIDTH, Math.ceil(widest * CHAR_WIDTH) + HORIZONTAL_PADDING),
    height: LINE_HEIGHT + (how === '' ? 0 : PROTOCOL_LINE_HEIGHT),
  }
}

/**
 * The middle of the label on a routed line: off the cards and groups in `clearOf`, never over one of the `gapReferences`,
 * off the labels in `avoid` where it can, and as near the middle of the line as these allow.
 */
export function labelSpotFor(
  relation: Labelled,
  sourceRect: Rect,
  targetRect: Rect,
  waypoints: readonly Point[],
  clearOf: readonly Rect[],
  gapReferences: readonly Rect[],
  avoid: readonly Rect[] = [],
): Point | undefined {
  const size = edgeLabelSize(relation)
  const path = pathOf(sourceRect, targetRect, waypoints)
  const length = lengthOf(path)
  if (!size || length < 1) return undefined

  let best: { readonly at: Point; readonly score: number } | undefined
  let fallback = best
  for (const step of FROM_MIDDLE) {
    const distance = (length * step) / SAMPLES
    const at = pointAlong(path, distance)
    const chip = { x: at.x - size.width / 2, y: at.y - size.height / 2, ...size }
    if (meetsAny(chip, gapReferences)) continue

    const place =
      (meetsAny(chip, clearOf) ? 0 : CLEAR) +
      (gapReferences.every((rect) => isBeside(chip, rect)) ? IN_GAP : 0)
    const score = place - Math.abs(distance - length / 2)
    if (score > (fallback?.score ?? -Infinity)) fallback = { at, score }
    if (score > (best?.score ?? -Infinity) && !meetsAny(chip, avoid)) best = { at, score }
    if (best?.at === at && place === CLEAR + IN_GAP) break
  }
  return (best ?? fallback)?.at
}

function pathOf(sourceRect: Rect, targetRect: Rect, waypoints: readonly Point[]): Point[] {
  const [first, last] = [waypoints[0], waypoints.at(-1)]
  return first && last
    ? [routeEndAnchor(sourceRect, first), ...waypoints, routeEndAnchor(targetRect, last)]
    : [
        closestSideToPoint(sourceRect, rectCenter(targetRect)),
        closestSideToPoint(targetRect, rectCenter(sourceRect)),
      ]
}

function lengthOf(path: readonly Point[]): number {
  return path.slice(1).reduce((sum, to, i) => sum + legLength(path[i]!, to), 0)
}

function legLength(from: Point, to: Point): number {
  return Math.hypot(to.x - from.x, to.y - from.y)
}

function pointAlong([from, to, ...rest]: readonly Point[], distance: number): Point {
  if (!from || !to) throw new Error('A label stands on a line of at least two points.')
  const leg = legLength(from, to)
  if (distance > leg && rest.length > 0) return pointAlong([to, ...rest], distance - leg)
  const share = Math.min(1, distance / (leg || 1))
  return { x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share }
}

function meetsAny(chip: Rect, rects: readonly Rect[]): boolean {
  const withAir = expandRect(chip, LABEL_MARGIN)
  return rects.some((rect) => rectsIntersect(withAir, rect))
}

function isBeside(chip: Rect, rect: Rect): boolean {
  return chip.x + chip.width < rect.x - LABEL_MARGIN || chip.x > rect.x + rect.width + LABEL_MARGIN
}
