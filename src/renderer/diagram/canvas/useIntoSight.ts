import { useReactFlow } from '@xyflow/react'
import { type RefObject, useCallback } from 'react'

import type { Rect } from '#renderer/geometry/rectangles.ts'
import { canvasRooms } from '#renderer/kit/zoom/canvasRooms.ts'
import { largestRoom, panInto } from '#renderer/kit/zoom/panIntoView.ts'

/** Moves the board as little as brings a place of the screen into the room that no panel takes. */
export function useIntoSight(container: RefObject<HTMLElement | null>): (place: Rect) => void {
  const { getViewport, setViewport } = useReactFlow()
  return useCallback(
    (place) => {
      const board = container.current
      const pane = board?.getBoundingClientRect()
      if (!board || !pane?.width || !pane.height) return
      const { dx, dy } = panInto(place, largestRoom(pane, canvasRooms(board)))
      const { x, y, zoom } = getViewport()
      if (dx !== 0 || dy !== 0) void setViewport({ x: x + dx, y: y + dy, zoom })
    },
    [container, getViewport, setViewport],
  )
}
