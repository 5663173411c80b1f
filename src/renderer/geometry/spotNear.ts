import { CASCADE_GAP_X, CASCADE_GAP_Y } from './cascade.ts'
import { type Point, type Rect } from './rectangles.ts'

interface Spot extends Point {
  /** How much of the cards there it would hide. */
  readonly covered: number
  readonly away: number
}

/** The place in the area that hides least of what lies there and, among equals, is nearest to the rectangle's own. */
export function spotNear(rect: Rect, area: Rect, occupied: readonly Rect[]): Point {
  const coarse = bestSpot(rect, area, occupied, 1)
  const { x, y } = coarse.covered === 0 ? coarse : bestSpot(rect, area, occupied, 4)
  return { x, y }
}

/** From the start by the step, and the end itself last. */
function latticeStops(from: number, to: number, step: number): number[] {
  const end = Math.max(from, to)
  const stops: number[] = []
  for (let at = from; at < end; at += step) stops.push(at)
  return [...stops, end]
}

function bestSpot(rect: Rect, area: Rect, occupied: readonly Rect[], fineness: number): Spot {
  const right = area.x + area.width - rect.width
  const bottom = area.y + area.height - rect.height
  const target = {
    x: Math.max(area.x, Math.min(rect.x, right)),
    y: Math.max(area.y, Math.min(rect.y, bottom)),
  }
  const rows = latticeStops(area.y, bottom, (rect.height + CASCADE_GAP_Y) / fineness)

  let best: Spot = { ...target, covered: Infinity, away: Infinity }
  for (const x of latticeStops(area.x, right, (rect.width + CASCADE_GAP_X) / fineness)) {
    for (const y of rows) {
      const covered = coveredAt({ ...rect, x, y }, occupied)
      const away = (x - target.x) ** 2 + (y - target.y) ** 2
      if (covered < best.covered || (covered === best.covered && away < best.away)) {
        best = { x, y, covered, away }
      }
    }
  }
  return best
}

/** Two cards never share a corner: one of them could no longer be seen, nor told from the other. */
function coveredAt(rect: Rect, occupied: readonly Rect[]): number {
  let covered = 0
  for (const other of occupied) {
    if (other.x === rect.x && other.y === rect.y) return Infinity
    const width = Math.min(rect.x + rect.width, other.x + other.width) - Math.max(rect.x, other.x)
    const height = Math.min(rect.y + rect.height, other.y + other.height) - Math.max(rect.y, other.y)
    if (width > 0 && height > 0) covered += width * height
  }
  return covered
}
