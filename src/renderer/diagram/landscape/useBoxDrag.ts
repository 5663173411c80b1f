import { useReactFlow } from '@xyflow/react'
import { useRef } from 'react'

import type { Point, Rect } from '#renderer/geometry/rectangles.ts'
import { usePointerDrag } from '#renderer/kit/pointer/usePointerDrag.ts'

interface BoxDrag {
  readonly box: Rect
  /** The box once the pointer is this far from where it was pressed, in board units. */
  readonly boxAt: (moved: Point) => Rect
  readonly show: (box: Rect | undefined) => void
  readonly store: (box: Rect) => void
}

/** Moves or sizes a box on the board. What was not moved is not stored. */
export function useBoxDrag({ box, boxAt, show, store }: BoxDrag) {
  const { screenToFlowPosition } = useReactFlow()
  const origin = useRef<Point>({ x: 0, y: 0 })
  const reached = useRef(box)
  const placeOf = ({ clientX: x, clientY: y }: { clientX: number; clientY: number }) =>
    screenToFlowPosition({ x, y }, { snapToGrid: false })
  const { onPointerDown } = usePointerDrag({
    onStart(event) {
      origin.current = placeOf(event)
      reached.current = box
    },
    onMove(_, event) {
      const now = placeOf(event)
      reached.current = boxAt({ x: now.x - origin.current.x, y: now.y - origin.current.y })
      show(reached.current)
    },
    onEnd() {
      show(undefined)
      if (reached.current !== box) store(reached.current)
    },
    onCancel: () => show(undefined),
  })
  return onPointerDown
}
