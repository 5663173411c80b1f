import { type FinalConnectionState, useReactFlow } from '@xyflow/react'
import type { MouseEvent as ReactMouseEvent, RefObject } from 'react'

import { type Point, type Rect, rectCenter } from '#renderer/geometry/rectangles.ts'
import { type Side, SIDES } from '#renderer/geometry/sides.ts'

import type { BoardCanvasInputs } from '../canvas/boardCanvasInputs.ts'
import { cardAt, pointerAt } from '../canvas/cardAtPointer.ts'

/** The board asks the person what to add where a line was dropped, or the empty board was pressed twice. */
export function useAskAdd(
  { actions, readOnly, resolveDrop, onAskAdd, onAddExistingAt }: BoardCanvasInputs,
  container: RefObject<HTMLElement | null>,
) {
  const { screenToFlowPosition } = useReactFlow()
  const askAt = (screen: Point, connectFrom?: string) => {
    const position = screenToFlowPosition(screen)
    onAskAdd?.({
      screen,
      at: { position, ...resolveDrop?.('', position) },
      ...(connectFrom !== undefined && { connectFrom }),
    })
  }

  return {
    /** A line that was led to a card but not to one of its handles still joins it, on the side that is nearest. */
    onConnectEnd(event: MouseEvent | TouchEvent, { isValid, fromNode }: FinalConnectionState) {
      const screen = pointerAt(event)
      if (readOnly || isValid || !fromNode || !screen) return
      const card = cardAt(screen)
      if (!card) return askAt(screen, fromNode.id)
      if (card.id === fromNode.id) return
      actions.connect(fromNode.id, card.id, { targetSide: nearestSide(card.box, screen) })
    },
    onDoubleClick({ target, clientX, clientY }: ReactMouseEvent) {
      const isPane = target instanceof Element && target.classList.contains('react-flow__pane')
      if (!readOnly && onAskAdd && isPane) askAt({ x: clientX, y: clientY })
    },
    askInMiddle() {
      const box = container.current?.getBoundingClientRect()
      if (box) onAskAdd?.({ screen: { x: box.x + box.width / 2 - 160, y: box.y + box.height / 3 } })
    },
    addExisting() {
      const box = container.current?.getBoundingClientRect()
      if (box) onAddExistingAt?.({ position: screenToFlowPosition(rectCenter(box)) })
    },
  }
}

/** The side of the box that the point is nearest to. */
export function nearestSide({ x, y, width, height }: Rect, point: Point): Side {
  const distances: Record<Side, number> = {
    top: Math.abs(point.y - y),
    right: Math.abs(x + width - point.x),
    bottom: Math.abs(y + height - point.y),
    left: Math.abs(point.x - x),
  }
  return SIDES.reduce((nearest, side) => (distances[side] < distances[nearest] ? side : nearest))
}
