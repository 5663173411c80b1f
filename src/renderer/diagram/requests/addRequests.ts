/*
 * Asks for something to be added, either at a screen point or near the middle of the container. A
 * point serves twice: as screen coordinates for the question, and converted to flow coordinates,
 * to which `landingAt` adds its findings on the diagram. Asking in the middle gives no landing,
 * and `addExisting` skips the question and hands the host a position directly.
 */
import { useReactFlow } from '@xyflow/react'
import type { MouseEvent as ReactMouseEvent, RefObject } from 'react'

import { type Point, rectCenter } from '#renderer/geometry/rectangles.ts'

import { useEditor } from '../editorShell/editorContext.ts'
import { landingAt } from '../landscape/landingAt.ts'

/** The board asks the person what to add where a line was dropped, or the empty board was pressed twice. */
export function useAskAdd(container: RefObject<HTMLElement | null>) {
  const { diagram, readOnly, adding, props } = useEditor()
  const onAddExisting = props.ownership?.onAddExisting
  const { screenToFlowPosition } = useReactFlow()
  const askAt = (screen: Point, connectFrom?: string) => {
    const position = screenToFlowPosition(screen)
    adding.ask({
      screen,
      at: { position, ...landingAt(diagram, position) },
      ...(connectFrom !== undefined && { connectFrom }),
    })
  }

  return {
    askAt,
    onDoubleClick({ target, clientX, clientY }: ReactMouseEvent) {
      // A double press that bubbles up from a card or a line has another target and is ignored.
      const isPane = target instanceof Element && target.classList.contains('react-flow__pane')
      if (!readOnly && isPane) askAt({ x: clientX, y: clientY })
    },
    askInMiddle() {
      const box = container.current?.getBoundingClientRect()
      // A box at 0, 0 of 1000 by 600 puts the question at 340, 200.
      if (box) adding.ask({ screen: { x: box.x + box.width / 2 - 160, y: box.y + box.height / 3 } })
    },
    /** Absent where there is nothing to choose from. */
    addExisting:
      onAddExisting &&
      (() => {
        const box = container.current?.getBoundingClientRect()
        const position = box && screenToFlowPosition(rectCenter(box))
        if (position) onAddExisting({ position, ...landingAt(diagram, position) })
      }),
  }
}
