import { useReactFlow } from '@xyflow/react'
import { type RefObject, useEffect, useRef } from 'react'

import { useEditor } from '../editorShell/editorContext.ts'
import { useIntoSight } from './useIntoSight.ts'

/** A card or a domain group that was added is selected; the first free place for it may lie outside of what is shown. */
export function useNewItemInSight(container: RefObject<HTMLElement | null>): void {
  const { state, diagram } = useEditor()
  const { getNodesBounds, getViewport } = useReactFlow()
  const intoSight = useIntoSight(container)
  const { id: boardId, members, geometry } = diagram
  const boxes = geometry?.groups
  const { elementIds, domainGroups } = state.selection
  const isOne = elementIds.length + domainGroups.length === 1
  const [cardId, groupId] = isOne ? [elementIds[0], domainGroups[0]] : []
  const seen = useRef({ boardId, members, boxes })

  useEffect(() => {
    const before = seen.current
    seen.current = { boardId, members, boxes }
    const isNew = isAdded(cardId, before.members, members) || isAdded(groupId, before.boxes, boxes)
    if (before.boardId !== boardId || !isNew) return undefined

    // The canvas takes the card in after this drawing, and the panel that opens for it may take room from the board.
    const shown = requestAnimationFrame(() => {
      const board = container.current
      if (!board) return
      const { x, y, zoom } = getViewport()
      const pane = board.getBoundingClientRect()
      const item = boxes?.find(({ id }) => id === groupId) ?? getNodesBounds([cardId!])
      intoSight({
        x: pane.x + x + item.x * zoom,
        y: pane.y + y + item.y * zoom,
        width: item.width * zoom,
        height: item.height * zoom,
      })
    })
    return () => cancelAnimationFrame(shown)
  }, [boardId, boxes, cardId, container, getNodesBounds, getViewport, groupId, intoSight, members])
}

type Rows = readonly { readonly id: string }[]

function isAdded(id: string | undefined, before: Rows = [], now: Rows = []): boolean {
  return !before.some((row) => row.id === id) && now.some((row) => row.id === id)
}
