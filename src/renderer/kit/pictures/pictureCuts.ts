import { type Rect, rectCenter, rectsIntersect } from '#renderer/geometry/rectangles.ts'

import type { CopiedPart } from './pageCopy.ts'

interface PictureCut {
  readonly area: Rect
  readonly parts: readonly CopiedPart[]
}

/** Letters of markup that a browser draws well within the time in which a window should answer. */
const MOST = 150_000
/** Where parts lie over each other, a further cut only has them drawn twice. */
const WORTH = 0.8

/** Cuts a picture into areas with so few parts that each is drawn in a moment. The cuts are at whole pixels. */
export function pictureCuts(area: Rect, parts: readonly CopiedPart[]): readonly PictureCut[] {
  const whole = sizeOf(parts)
  const way = area.width > area.height ? 'x' : 'y'
  const middles = parts.map(({ place }) => rectCenter(place)[way]).toSorted((one, other) => one - other)
  const at = Math.round(middles[Math.floor(middles.length / 2)] ?? 0)
  const halves = split(area, way, at).map((half) => ({
    area: half,
    parts: parts.filter(({ place }) => rectsIntersect(place, half)),
  }))
  const isWorth = halves.every((half) => sizeOf(half.parts) < WORTH * whole)
  if (whole <= MOST || !isWorth) return [{ area, parts }]
  return halves.flatMap((half) => pictureCuts(half.area, half.parts))
}

function split({ x, y, width, height }: Rect, way: 'x' | 'y', at: number): readonly Rect[] {
  return way === 'x'
    ? [
        { x, y, width: at - x, height },
        { x: at, y, width: x + width - at, height },
      ]
    : [
        { x, y, width, height: at - y },
        { x, y: at, width, height: y + height - at },
      ]
}

const sizeOf = (parts: readonly CopiedPart[]) => parts.reduce((sum, { markup }) => sum + markup.length, 0)
