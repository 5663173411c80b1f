import { lengthOf, pointAlong } from '#renderer/geometry/polyline.ts'
import {
  expandRect,
  type Point,
  type Rect,
  rectAt,
  rectsIntersect,
  type Size,
  unionRects,
} from '#renderer/geometry/rectangles.ts'
import { segmentMeetsRect } from '#renderer/geometry/segments.ts'

/** Boards are shown no smaller than that; their labels then stay as large, and take so many times more of the board. */
export const MOST_SCALE = 1 / 0.6

/** What the board's own type takes, so that a label need not be drawn to be measured. */
const CHAR_WIDTH = 5.4
const HORIZONTAL_PADDING = 12
const MAX_CHIP_WIDTH = 315
const LINE_HEIGHT = 16
/** On the board of an application a label begins with the number of its line. */
const NUMBER_WIDTH = 22
const PROTOCOL_LINE_HEIGHT = 12
/** Air between a label and what it keeps clear of. */
const LABEL_MARGIN = 4

/** The label leaves as much of its own line before each card, for the head. */
const HEAD_ROOM = 12

const ON_CARD = 16
/** What a label covers at full size counts before all that it covers from afar, when it is drawn larger. */
const AT_FULL_SIZE = 64
/** But a card lies over it, and then its words cannot be read: worse than a line under it. */
const CUT_FROM_AFAR = 5 * AT_FULL_SIZE

/** How many spots are looked at on either side of the middle of a line, and how far apart they lie at least. */
const MOST_SPOTS = 32
const SPOT_STEP = 6

interface Labelled {
  readonly label?: string
  readonly protocol?: string
  readonly isBidirectional?: boolean
}

/** The size of a line's label; nothing for a line without words. */
export function edgeLabelSize({ label = '', protocol = '' }: Labelled, isNumbered = false): Size | undefined {
  const [words, how] = [label.trim(), protocol.trim()]
  if (words === '') return undefined
  const widest = Math.max(...[...words.split('\n'), how].map((line) => line.length))
  return {
    width:
      Math.min(MAX_CHIP_WIDTH, Math.ceil(widest * CHAR_WIDTH) + HORIZONTAL_PADDING) +
      (isNumbered ? NUMBER_WIDTH : 0),
    height: LINE_HEIGHT + (how === '' ? 0 : PROTOCOL_LINE_HEIGHT),
  }
}

/** What labels keep off, the worst to cover first. */
export interface LabelRoom {
  /** Groups of others, over which no label ever stands. */
  readonly groups: readonly Rect[]
  readonly labels: readonly Rect[]
  readonly cards: readonly Rect[]
  /** All ways of the board; a label stands on its own. */
  readonly lines: readonly (readonly Point[])[]
  /** The groups that a line leaves and enters; its label rather stands between them. */
  readonly endGroups: readonly Rect[]
}

/**
 * The middle of the label on a line that is drawn on this way: where it covers least, and of such places the nearest to
 * the middle of the line.
 */
export function labelSpotFor(
  relation: Labelled,
  way: readonly Point[],
  room: LabelRoom,
  isNumbered = false,
): Point | undefined {
  const size = edgeLabelSize(relation, isNumbered)
  const length = lengthOf(way)
  if (!size || length < 1) return undefined

  const points = way.map(rectAt)
  const bends = points.slice(1, -1)
  // Most of the board is nowhere near the line, and every spot would ask for all of it.
  const near = expandRect(unionRects(points)!, MOST_SCALE * Math.max(size.width, size.height))
  const isNear = (rect: Rect) => rectsIntersect(near, rect)
  const groups = room.groups.filter(isNear)
  const endGroups = room.endGroups.filter(isNear)
  const cards = room.cards.filter(isNear)
  const labels = room.labels.filter(isNear)
  const labelsFromAfar = labels.map(fromAfar)
  const others = room.lines.filter((line) => line !== way && runsUnder(line, near))
  const heads = [
    points.at(-1)!,
    ...(relation.isBidirectional ? [points[0]!] : []),
    ...others.map((line) => rectAt(line.at(-1)!)),
  ].map((end) => expandRect(end, HEAD_ROOM))
  const coveredBy = (chip: Rect, among: readonly Rect[]) => {
    const withAir = expandRect(chip, LABEL_MARGIN)
    return (
      (meetsAny(withAir, among) ? 32 : 0) +
      (meetsAny(withAir, cards) ? ON_CARD : 0) +
      (meetsAny(chip, heads) ? 8 : 0) +
      (others.some((line) => runsUnder(line, chip)) ? 4 : 0) +
      (meetsAny(chip, bends) ? 2 : 0) +
      (meetsAny(withAir, endGroups) ? 1 : 0)
    )
  }

  let best: { readonly at: Point; readonly covers: number } | undefined
  const spots = Math.min(MOST_SPOTS, Math.ceil(length / 2 / SPOT_STEP))
  // On most lines the first spot is the best; of two as far from the middle the one nearer to the source comes first.
  for (let i = 0; i <= 2 * spots; i++) {
    const aside = Math.ceil(i / 2) * (i % 2 === 1 ? -1 : 1)
    const at = pointAlong(way, (length / 2) * (1 + aside / spots))
    const chip = { x: at.x - size.width / 2, y: at.y - size.height / 2, ...size }
    if (groups.length > 0 && meetsAny(expandRect(chip, LABEL_MARGIN), groups)) continue
    const large = fromAfar(chip)
    const isCut = meetsAny(large, cards)
    const atLeast = isCut ? CUT_FROM_AFAR + ON_CARD : 0
    if (best && atLeast >= best.covers) continue
    const least = coveredBy(chip, labels) * AT_FULL_SIZE
    if (best && atLeast + least >= best.covers) continue
    const covers = least + coveredBy(large, labelsFromAfar) + (isCut ? CUT_FROM_AFAR : 0)
    if (covers < (best?.covers ?? Infinity)) best = { at, covers }
    if (covers === 0) break
  }
  return best?.at
}

function fromAfar({ x, y, width, height }: Rect): Rect {
  const [dx, dy] = [(width * (MOST_SCALE - 1)) / 2, (height * (MOST_SCALE - 1)) / 2]
  return { x: x - dx, y: y - dy, width: width + 2 * dx, height: height + 2 * dy }
}

/** Asked for every spot and line: most lines are nowhere near. */
function runsUnder(line: readonly Point[], rect: Rect): boolean {
  const { x, y, width, height } = rect
  for (let i = 1; i < line.length; i++) {
    const from = line[i - 1]!
    const to = line[i]!
    const isBeside = (from.x < x && to.x < x) || (from.x > x + width && to.x > x + width)
    if (isBeside || (from.y < y && to.y < y) || (from.y > y + height && to.y > y + height)) continue
    if (from.x === to.x || from.y === to.y || segmentMeetsRect(from, to, rect)) return true
  }
  return false
}

function meetsAny(chip: Rect, rects: readonly Rect[]): boolean {
  for (const rect of rects) if (rectsIntersect(chip, rect)) return true
  return false
}
