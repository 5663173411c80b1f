import type { BoardGeometry, Zone } from './boardLimits.ts'
import { NODE_SIZES, type NodeFigure } from './cardFigures.ts'
import { BAND_INSET, CASCADE_GAP_X, CASCADE_GAP_Y, cascadeSlot, slotsIn, ZONE_INSET } from './cascade.ts'
import { expandRect, type Point, type Rect, rectHolds, rectsIntersect, type Size } from './rectangles.ts'
import { segmentMeetsRect } from './segments.ts'
import { zoneRect } from './zones.ts'

const FINE_STEP = 12
const LINE_CLEARANCE = 8
/** Outweighs the lines of any ordinary board. */
const GROUP_STRADDLE_COST = 1000

/** What a new card should keep clear of, where it can. */
export interface SlotObstacles {
  readonly lines?: readonly (readonly Point[])[]
  /** The boxes of domain groups; a card may lie within one, but not across its edge. */
  readonly groups?: readonly Rect[]
}

export function freeZonePosition(
  zone: Zone,
  figure: NodeFigure,
  occupied: readonly Rect[],
  geometry: BoardGeometry,
  avoid?: SlotObstacles,
): Point {
  const area = zoneRect(zone, geometry)
  return freeSlotIn(area, figure, occupied, insetOf(zone, area, figure), avoid)
}

/** In a shallow band the card may come nearer to the name, but never hangs out of the band. */
function insetOf(zone: Zone, area: Rect, figure: NodeFigure): Point {
  if (zone === 'landscape') return ZONE_INSET
  const deepest = Math.max(ZONE_INSET.y, area.height - NODE_SIZES[figure].height)
  return { ...BAND_INSET, y: Math.min(BAND_INSET.y, deepest) }
}

/** The first place for a card that hides no other and disturbs least; below the area when the area is full. */
export function freeSlotIn(
  area: Rect,
  figure: NodeFigure,
  occupied: readonly Rect[],
  inset = ZONE_INSET,
  avoid?: SlotObstacles,
): Point {
  const size = NODE_SIZES[figure]
  const inArea = slotsIn(area, figure, inset)
  const withAir = occupied.map(({ x, y, width, height }) => ({
    x: x - CASCADE_GAP_X,
    y: y - CASCADE_GAP_Y,
    width: width + 2 * CASCADE_GAP_X,
    height: height + 2 * CASCADE_GAP_Y,
  }))
  // Without a finer search a tight place is better than none.
  const taken = avoid ? withAir : occupied
  let best: { readonly slot: Point; readonly cost: number } | undefined
  for (const slot of slots(area, figure, inset, avoid && taken)) {
    const cost = costOf({ ...slot, ...size }, taken, avoid)
    if (cost === 0) return slot
    if (cost < (best?.cost ?? Infinity)) best = { slot, cost }
  }
  if (best) return best.slot

  for (let index = inArea; ; index++) {
    const slot = cascadeSlot(area, figure, index, inset)
    if (costOf({ ...slot, ...size }, withAir) === 0) return slot
  }
}

/** The cascade first, since cards in rows read best; then, to get past lines and groups, every place of a fine lattice. */
function* slots(
  area: Rect,
  figure: NodeFigure,
  inset: Point,
  finelyBeside: readonly Rect[] | undefined,
): Generator<Point> {
  const inArea = slotsIn(area, figure, inset)
  for (let index = 0; index < inArea; index++) yield cascadeSlot(area, figure, index, inset)
  if (finelyBeside) yield* fineSlots(area, NODE_SIZES[figure], inset, finelyBeside)
}

/** Skips past each card in the way, since a full board has thousands of such places. */
function* fineSlots(area: Rect, size: Size, inset: Point, occupied: readonly Rect[]): Generator<Point> {
  const right = area.x + area.width - inset.x - size.width
  const bottom = area.y + area.height - inset.y / 2 - size.height
  for (let y = area.y + inset.y; y <= bottom; y += FINE_STEP) {
    const row = { ...area, y, height: size.height }
    const inRow = occupied.filter((rect) => rectsIntersect(row, rect))
    let x = area.x + inset.x
    while (x <= right) {
      const candidate = { x, y, ...size }
      const inWay = inRow.find((rect) => rectsIntersect(candidate, rect))
      if (!inWay) yield { x, y }
      x += FINE_STEP * (inWay ? Math.ceil((inWay.x + inWay.width - x) / FINE_STEP) : 1)
    }
  }
}

/** What it costs to put a card there: infinite over another card. */
export function costOf(candidate: Rect, occupied: readonly Rect[], avoid: SlotObstacles = {}): number {
  if (occupied.some((rect) => rectsIntersect(candidate, rect))) return Infinity

  const { lines = [], groups = [] } = avoid
  const straddled = groups.filter((group) => rectsIntersect(candidate, group) && !rectHolds(group, candidate))
  const near = expandRect(candidate, LINE_CLEARANCE)
  const passing = lines.filter((line) =>
    line.some((from, i) => {
      const to = line[i + 1]
      return to && segmentMeetsRect(from, to, near)
    }),
  )
  return straddled.length * GROUP_STRADDLE_COST + passing.length
}
