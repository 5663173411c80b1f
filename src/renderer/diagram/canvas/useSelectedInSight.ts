import { useReactFlow } from '@xyflow/react'
import { type RefObject, useEffect } from 'react'

import type { Rect } from '#renderer/geometry/rectangles.ts'
import { sheetOf } from '#renderer/kit/zoom/canvasRooms.ts'
import { type BoardViewport, FIT_GAP } from '#renderer/kit/zoom/frameInRoom.ts'
import { panInto } from '#renderer/kit/zoom/panIntoView.ts'
import { PANEL_LIMITS } from '#renderer/shell/preferences/panelWidths.ts'

import { travelEnded } from './zoom/boardTravel.ts'

/**
 * The panel that opens for a card takes its room from the board. The card must not vanish under it;
 * when the panel goes, the board goes back to where it was, unless the person has moved it since.
 */
export function useSelectedInSight(container: RefObject<HTMLElement | null>): void {
  const { getNodes, getNodesBounds, getViewport, setViewport } = useReactFlow()

  useEffect(() => {
    const board = container.current
    if (!board) return undefined
    let before = board.getBoundingClientRect()
    /** How the board was moved aside, and its width before that. */
    let moved: { readonly from: number; readonly to: number; readonly width: number } | undefined
    const gone = new AbortController()
    const makeWay = (was: DOMRect, now: DOMRect) => {
      const { x, y, zoom } = getViewport()
      const [card, ...others] = board.querySelectorAll('.react-flow__node.selected')
      if (!card || others.length > 0) return
      if (card.matches('.dragging')) {
        // The board stays still under a card that is held.
        const dropped = () => requestAnimationFrame(() => makeWay(was, now))
        window.addEventListener('pointerup', dropped, { once: true, signal: gone.signal })
        return
      }
      const at = card.getBoundingClientRect()
      if (at.left < was.left || at.right > was.right) return
      // What was just pressed stays under the pointer.
      const isPressed = board.contains(document.activeElement)
      const drawn = sheetOf(board) ?? getNodesBounds(getNodes())
      const aside = isPressed ? 0 : stepAside(drawn, { x, y, zoom }, { was: was.width, now: now.width })
      const dx = Math.min(aside, at.right > now.right ? panInto(at, now).dx : 0)
      if (dx === 0) return
      moved = { ...(moved?.to === x ? moved : { from: x, width: was.width }), to: x + dx }
      void setViewport({ x: moved.to, y, zoom })
    }
    const follow = (was: DOMRect, now: DOMRect) => {
      if (gone.signal.aborted) return
      if (now.width <= was.width) return makeWay(was, now)
      // A panel that was only made narrower is still there.
      if (moved && moved.width - now.width > PANEL_LIMITS.inspector.rail) return
      const { x, y, zoom } = getViewport()
      if (moved?.to === x) void setViewport({ x: moved.from, y, zoom })
      moved = undefined
    }
    const watch = new ResizeObserver(() => {
      const [was, now] = [before, board.getBoundingClientRect()]
      before = now
      void travelEnded().then(() => follow(was, now))
    })
    watch.observe(board)
    return () => {
      watch.disconnect()
      gone.abort()
    }
  }, [container, getNodes, getNodesBounds, getViewport, setViewport])
}

/** How far a board that was wholly in sight moves into the free room before it, so that less of it is hidden. */
function stepAside(
  drawn: Rect,
  { x, zoom }: BoardViewport,
  width: { readonly was: number; readonly now: number },
): number {
  const [start, end] = [x + drawn.x * zoom, x + (drawn.x + drawn.width) * zoom]
  if (end > width.was) return 0
  return -Math.max(0, Math.min(end + FIT_GAP - width.now, start - FIT_GAP))
}
