import { type Point, type Rect, expandRect } from '#renderer/geometry/rectangles.ts'

import { RING } from './cardPlace.ts'

interface GuideRingProps {
  /** The control's own box. */
  control: Rect
  /** The top left corner of a card that stands apart from it. */
  from?: Point | undefined
}

/** Under the top of the card. */
const LINE_FROM = 24

/** Marks the control that a step points at, with a line that leads there from the card. */
export function GuideRing({ control, from }: GuideRingProps) {
  const { x, y, width, height } = expandRect(control, RING)
  // All four sides show, also of a control that reaches past the window.
  const [left, top] = [Math.max(0, x), Math.max(0, y)]
  const [right, bottom] = [Math.min(innerWidth, x + width), Math.min(innerHeight, y + height)]
  return (
    <>
      {from && <LineTo control={control} from={{ x: from.x, y: from.y + LINE_FROM }} />}
      <div
        className="guide-ring"
        aria-hidden
        style={{ left, top, width: right - left, height: bottom - top }}
      />
    </>
  )
}

function LineTo({ control, from }: { control: Rect; from: Point }) {
  const nearest = (at: number, start: number, length: number) => Math.min(start + length, Math.max(start, at))
  return (
    <svg className="guide-line" aria-hidden>
      <line
        x1={from.x}
        y1={from.y}
        x2={nearest(from.x, control.x, control.width)}
        y2={nearest(from.y, control.y, control.height)}
      />
    </svg>
  )
}
