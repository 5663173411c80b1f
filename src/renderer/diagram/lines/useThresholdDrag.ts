import { type PointerEvent as ReactPointerEvent, useRef } from 'react'

import { type DragDelta, usePointerDrag } from '#renderer/kit/pointer/usePointerDrag.ts'

/** In pixels of the screen: a press that moves less is a click. */
const DRAG_THRESHOLD = 3

interface ThresholdDrag {
  readonly onStart?: (event: ReactPointerEvent) => void
  readonly onMove: (delta: DragDelta, event: PointerEvent) => void
  readonly onDrop: (event: PointerEvent) => void
  readonly onClick?: () => void
  readonly onCancel: () => void
}

/** A drag that begins once the pointer has truly moved. */
export function useThresholdDrag({ onStart, onMove, onDrop, onClick, onCancel }: ThresholdDrag) {
  const hasMoved = useRef(false)
  const { onPointerDown } = usePointerDrag({
    onStart(event) {
      hasMoved.current = false
      onStart?.(event)
    },
    onMove(delta, event) {
      hasMoved.current ||= Math.hypot(delta.dx, delta.dy) >= DRAG_THRESHOLD
      if (hasMoved.current) onMove(delta, event)
    },
    onEnd: (event) => (hasMoved.current ? onDrop(event) : onClick?.()),
    onCancel,
  })
  return onPointerDown
}
