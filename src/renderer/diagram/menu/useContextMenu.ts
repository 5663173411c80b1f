import { useReactFlow } from '@xyflow/react'
import { type MouseEvent, useState } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'

import type { CanvasMenuState } from './canvasMenu.ts'
import type { CanvasMenuTarget } from './canvasMenuContext.ts'

/** Which menu of a canvas is open. */
export function useContextMenu() {
  const { screenToFlowPosition } = useReactFlow()
  const [state, setState] = useState<CanvasMenuState>()
  /** Pasting and adding from a menu happen where it was opened, whatever the grid. */
  const stateAt = (target: CanvasMenuTarget, screen: Point): CanvasMenuState => ({
    target,
    screen,
    flowPosition: screenToFlowPosition(screen, { snapToGrid: false }),
  })
  return {
    state,
    stateAt,
    open(target: CanvasMenuTarget, event: MouseEvent | globalThis.MouseEvent) {
      event.preventDefault()
      setState({ ...stateAt(target, { x: event.clientX, y: event.clientY }), byPointer: true })
    },
    openAt: (target: CanvasMenuTarget, screen: Point) => setState(stateAt(target, screen)),
    close: () => setState(undefined),
  }
}
