import { useReactFlow } from '@xyflow/react'
import { type RefObject, useEffect } from 'react'

import { panInto } from '../keyboardWalk/panIntoView.ts'

/**
 * The panel that a press on a card opens takes its room from the board. The card must not vanish under it;
 * when the panel goes, the board goes back to where it was, unless the person has moved it since.
 */
export function useSelectedInSight(container: RefObject<HTMLElement | null>): void {
  const { getViewport, setViewport } = useReactFlow()

  useEffect(() => {
    const board = container.current
    if (!board) return undefined
    let before = board.getBoundingClientRect()
    let moved: { readonly from: number; readonly to: number } | undefined
    const watch = new ResizeObserver(() => {
      const [was, now] = [before, board.getBoundingClientRect()]
      before = now
      const { x, y, zoom } = getViewport()
      if (now.width > was.width) {
        if (moved?.to === x) void setViewport({ x: moved.from, y, zoom })
        moved = undefined
        return
      }
      const [card, ...others] = board.querySelectorAll('.react-flow__node.selected')
      if (!card || others.length > 0 || card.matches('.dragging')) return
      const at = card.getBoundingClientRect()
      if (at.left < was.left || at.right > was.right || at.right <= now.right) return
      moved = { from: moved?.to === x ? moved.from : x, to: x + panInto(at, now).dx }
      void setViewport({ x: moved.to, y, zoom })
    })
    watch.observe(board)
    return () => watch.disconnect()
  }, [container, getViewport, setViewport])
}
