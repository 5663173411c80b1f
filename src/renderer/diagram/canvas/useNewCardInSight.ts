import { useReactFlow } from '@xyflow/react'
import { type RefObject, useEffect, useRef } from 'react'

import { canvasRooms } from '#renderer/kit/zoom/canvasRooms.ts'
import { largestRoom, panInto } from '#renderer/kit/zoom/panIntoView.ts'

import { useEditor } from '../editorShell/editorContext.ts'

/** A card that was added is selected; the first free place for it may lie outside of what is shown. */
export function useNewCardInSight(container: RefObject<HTMLElement | null>): void {
  const { state, diagram } = useEditor()
  const { getNodesBounds, getViewport, setViewport } = useReactFlow()
  const { id: boardId, members } = diagram
  const [selected, ...others] = state.selection.elementIds
  const seen = useRef({ boardId, members })

  useEffect(() => {
    const before = seen.current
    seen.current = { boardId, members }
    const isNew =
      !before.members.some(({ id }) => id === selected) && members.some(({ id }) => id === selected)
    if (before.boardId !== boardId || selected === undefined || others.length > 0 || !isNew) return undefined

    // The canvas takes the card in after this drawing, and the panel that opens for it may take room from the board.
    const shown = requestAnimationFrame(() => {
      const board = container.current
      if (!board) return
      const { x, y, zoom } = getViewport()
      const pane = board.getBoundingClientRect()
      const card = getNodesBounds([selected])
      const onScreen = {
        x: pane.x + x + card.x * zoom,
        y: pane.y + y + card.y * zoom,
        width: card.width * zoom,
        height: card.height * zoom,
      }
      const { dx, dy } = panInto(onScreen, largestRoom(pane, canvasRooms(board)))
      if (dx !== 0 || dy !== 0) void setViewport({ x: x + dx, y: y + dy, zoom })
    })
    return () => cancelAnimationFrame(shown)
  }, [boardId, container, getNodesBounds, getViewport, members, others.length, selected, setViewport])
}
