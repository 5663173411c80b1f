import { type CardPlace, NODE_SIZES, type NodeFigure, placementSize } from './cardFigures.ts'
import { expandRect, type Point, type Rect, rectsIntersect, type Size } from './rectangles.ts'

const CONTAINER_BOX_MIN: Size = { width: 120, height: 100 }
const CONTAINER_GAP = 16

export function containerBoxSize(figure: NodeFigure, place: CardPlace): Size {
  return grown(placementSize(figure, place))
}

/** The boxes as a container board draws them: a small card grows to where it hides no other. */
export function containerBoxes(stored: ReadonlyMap<string, Rect>): Map<string, Rect> {
  return new Map([...stored].map(([id, rect]) => [id, drawnBox(rect, [...stored.values()])]))
}

/** Components stand in rows, everything else in a column beside them; a new one takes the first clear place. */
export function defaultContainerPosition(
  figure: NodeFigure,
  existing: number,
  occupied: readonly Rect[],
): Point {
  const { width, height } = grown(NODE_SIZES[figure])
  const slot = (i: number): Point =>
    figure === 'component'
      ? { x: 80 + (i % 3) * (width + 40), y: 80 + Math.floor(i / 3) * (height + 48) }
      : { x: -280, y: 40 + i * (height + 32) }

  const last = existing + occupied.length
  for (let i = existing; i <= last; i++) {
    const room = expandRect({ ...slot(i), width, height }, CONTAINER_GAP)
    if (!occupied.some((box) => rectsIntersect(room, box))) return slot(i)
  }
  return slot(last + 1)
}

function grown({ width, height }: Size): Size {
  return {
    width: Math.max(width, CONTAINER_BOX_MIN.width),
    height: Math.max(height, CONTAINER_BOX_MIN.height),
  }
}

function drawnBox(rect: Rect, all: readonly Rect[]): Rect {
  const size = grown(rect)
  const left = rect.x - (size.width - rect.width)
  const up = rect.y - (size.height - rect.height)
  const others = all.filter((other) => other !== rect && !rectsIntersect(rect, other))
  const ways = [
    { x: rect.x, y: rect.y, ...size },
    { x: rect.x, y: up, ...size },
    { x: left, y: rect.y, ...size },
    { x: left, y: up, ...size },
  ] as const
  return ways.find((way) => !others.some((other) => rectsIntersect(way, other))) ?? ways[0]
}
