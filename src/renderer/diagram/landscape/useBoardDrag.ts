import { useReactFlow } from '@xyflow/react'
import { useRef } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { usePointerDrag } from '#renderer/kit/pointer/usePointerDrag.ts'

interface BoardDrag<Value> {
  /** What the drag comes to with the pointer there, and so far from where it was pressed; both in board units. */
  readonly valueAt: (at: Point, moved: Point) => Value
  readonly show: (value: Value | undefined) => void
  readonly store: (value: Value) => void
}

/** Follows a drag on the board, and stores what it came to when it is let go. Without a move nothing is stored. */
export function useBoardDrag<Value>({ valueAt, show, store }: BoardDrag<Value>) {
  const { screenToFlowPosition } = useReactFlow()
  const pressed = useRef<Point>({ x: 0, y: 0 })
  const reached = useRef<Value>(undefined)
  const placeOf = ({ clientX: x, clientY: y }: { clientX: number; clientY: number }) =>
    screenToFlowPosition({ x, y }, { snapToGrid: false })
  const { onPointerDown } = usePointerDrag({
    onStart(event) {
      pressed.current = placeOf(event)
      reached.current = undefined
    },
    onMove(_, event) {
      const at = placeOf(event)
      reached.current = valueAt(at, { x: at.x - pressed.current.x, y: at.y - pressed.current.y })
      show(reached.current)
    },
    onEnd() {
      show(undefined)
      if (reached.current !== undefined) store(reached.current)
    },
    onCancel: () => show(undefined),
  })
  return onPointerDown
}
