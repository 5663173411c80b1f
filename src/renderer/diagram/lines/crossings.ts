import {
  distanceBetween,
  expandRect,
  isStrictlyInside,
  type Point,
  type Rect,
  rectCenter,
  rectHolds,
  rectsIntersect,
} from '#renderer/geometry/rectangles.ts'

/** A line may touch the rim of a box this deep. */
const INSET = 4
const CLEAR_GAP = 24

export interface Box extends Rect {
  readonly id: string
}

/** A line with points along its way. */
export interface SampledLine {
  readonly id: string
  readonly source: string
  readonly target: string
  readonly points: readonly Point[]
}

/** The lines that run through a box at which they do not end. */
export function linesThroughBoxes(lines: readonly SampledLine[], boxes: readonly Box[]): string[] {
  const insides = boxes.map((box) => ({ id: box.id, rect: expandRect(box, -INSET) }))
  const runsThrough = ({ source, target, points }: SampledLine) =>
    insides.some(
      ({ id, rect }) =>
        id !== source && id !== target && points.some((point) => isStrictlyInside(rect, point)),
    )
  return lines.filter(runsThrough).map(({ id }) => id)
}

/** The boxes that cover one that stands before them; the first of each heap may stay. */
export function overlappingBoxes(boxes: readonly Box[]): Box[] {
  return boxes.filter((box, at) => boxes.slice(0, at).some((other) => rectsIntersect(box, other)))
}

/** The moves by which no box covers another, each taking account of those before it. */
export function movesClear(boxes: readonly Box[], boundary?: Rect): Box[] {
  const standing = new Map(boxes.map((box) => [box.id, box]))
  return overlappingBoxes(boxes).flatMap((box) => {
    const others = [...standing.values()].filter(({ id }) => id !== box.id)
    const place = clearPlace(box, others, boundary)
    if (!place) return []
    const moved = { ...box, x: Math.round(place.x), y: Math.round(place.y) }
    standing.set(box.id, moved)
    return [moved]
  })
}

/** The nearest place beside another box with air around it. What stands inside the boundary stays inside. */
export function clearPlace(box: Rect, others: readonly Rect[], boundary?: Rect): Point | undefined {
  const isInside = boundary && isStrictlyInside(boundary, rectCenter(box))
  const besides = boundary && !isInside ? [...others, boundary] : others
  const fits = (place: Rect) => {
    const room = expandRect(place, CLEAR_GAP - 1)
    if (others.some((other) => rectsIntersect(room, other))) return false
    if (!boundary) return true
    return isInside ? rectHolds(boundary, place) : !rectsIntersect(room, boundary)
  }
  const [nearest] = besides
    .flatMap((other) => [
      { x: other.x - CLEAR_GAP - box.width, y: box.y },
      { x: other.x + other.width + CLEAR_GAP, y: box.y },
      { x: box.x, y: other.y - CLEAR_GAP - box.height },
      { x: box.x, y: other.y + other.height + CLEAR_GAP },
    ])
    .filter((place) => fits({ ...box, ...place }))
    .toSorted((one, other) => distanceBetween(one, box) - distanceBetween(other, box))
  return nearest
}
