import { type FinalConnectionState, useReactFlow } from '@xyflow/react'
import type { MouseEvent as ReactMouseEvent, RefObject } from 'react'

import { type Point, type Rect, rectCenter } from '#renderer/geometry/rectangles.ts'
import { isHorizontalSide, type Side, SIDES } from '#renderer/geometry/sides.ts'

import type { BoardKind } from '../canvas/boardKind.ts'
import { cardAt, pointerAt } from '../canvas/cardAtPointer.ts'
import { useEditor } from '../editorShell/editorContext.ts'

/** The board asks the person what to add where a line was dropped, or the empty board was pressed twice. */
export function useAskAdd({ resolveDrop }: BoardKind, container: RefObject<HTMLElement | null>) {
  const { state, readOnly, adding, props } = useEditor()
  const onAddExisting = props.ownership?.onAddExisting
  const { screenToFlowPosition } = useReactFlow()
  const askAt = (screen: Point, connectFrom?: string) => {
    const position = screenToFlowPosition(screen)
    adding.ask({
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
      const targetSide = sideDroppedOn(card.box, screen)
      state.actions.connect(fromNode.id, card.id, targetSide && { targetSide })
    },
    onDoubleClick({ target, clientX, clientY }: ReactMouseEvent) {
      const isPane = target instanceof Element && target.classList.contains('react-flow__pane')
      if (!readOnly && isPane) askAt({ x: clientX, y: clientY })
    },
    askInMiddle() {
      const box = container.current?.getBoundingClientRect()
      if (box) adding.ask({ screen: { x: box.x + box.width / 2 - 160, y: box.y + box.height / 3 } })
    },
    /** Absent where there is nothing to choose from. */
    addExisting:
      onAddExisting &&
      (() => {
        const box = container.current?.getBoundingClientRect()
        const position = box && screenToFlowPosition(rectCenter(box))
        if (position) onAddExisting({ position, ...resolveDrop?.('', position) })
      }),
  }
}

/** How far from a side, as a share of the box, a point still means that side. */
const OUTER_SHARE = 0.25

/** The side of the box that the point is nearest to; none for a point in its middle. */
export function sideDroppedOn({ x, y, width, height }: Rect, point: Point): Side | undefined {
  const distances: Record<Side, number> = {
    top: Math.abs(point.y - y),
    right: Math.abs(x + width - point.x),
    bottom: Math.abs(y + height - point.y),
    left: Math.abs(point.x - x),
  }
  const nearest = SIDES.reduce((best, side) => (distances[side] < distances[best] ? side : best))
  const length = isHorizontalSide(nearest) ? height : width
  return distances[nearest] <= OUTER_SHARE * length ? nearest : undefined
}
