import { jogFromStraight, moveSegment, snapOrthogonal, squareBends } from './lineBends.ts'
import type { Point, Rect } from './rectangles.ts'

/** The bends of a line after one segment of what is drawn was dragged; nothing where it did not move. */
export function dragSegment(
  polyline: readonly Point[],
  segmentIndex: number,
  delta: Point,
  sourceRect: Rect,
  targetRect: Rect,
): readonly Point[] | undefined {
  const dragged = moveSegment(polyline, segmentIndex, delta)
  if (dragged === polyline) return undefined
  return squareBends(snapOrthogonal(dragged).slice(1, -1), sourceRect, targetRect)
}

/** The bends that a drag gives a line without any; nothing where it gives none. */
export function dragStraight(
  start: Point,
  end: Point,
  axis: 'horizontal' | 'vertical',
  delta: Point,
  sourceRect: Rect,
  targetRect: Rect,
): readonly Point[] | undefined {
  const bends = jogFromStraight(start, end, delta, axis)
  return bends.length === 0 ? undefined : squareBends(snapOrthogonal(bends), sourceRect, targetRect)
}
