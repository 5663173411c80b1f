import { useReactFlowStoreApi } from '@xyflow/react'
import { type RefObject, useLayoutEffect } from 'react'

import { canvasZoomProps } from '#renderer/kit/zoom/readingDistance.ts'
import { useTextScale } from '#renderer/kit/zoom/useTextScale.ts'

/** Each change has the browser style every card again, so the rest of a zoom under way waits for its end. */
const RESTS_AFTER_MS = 200

/** Tells the styles of a board how near the reader is. Nothing is drawn again for it. */
export function useReadingDistance(container: RefObject<HTMLElement | null>, wordsFrom?: number): void {
  const { viewportStore } = useReactFlowStoreApi()
  const scale = useTextScale()
  useLayoutEffect(() => {
    let applied: number | undefined
    let followed: number | undefined
    let resting: ReturnType<typeof setTimeout> | undefined
    let nextFrame = 0
    const apply = () => {
      const board = container.current
      const zoom = viewportStore.getState().transform[2]
      if (!board || zoom === applied) return
      applied = zoom
      const { '--canvas-zoom': reading, ...marks } = canvasZoomProps(zoom, wordsFrom, scale)
      for (const [name, value] of Object.entries(marks)) board.setAttribute(name, value)
      board.style.setProperty('--canvas-zoom', reading)
    }
    const follow = () => {
      const zoom = viewportStore.getState().transform[2]
      if (zoom === followed) return
      followed = zoom
      if (resting === undefined) apply()
      stopWaiting()
      resting = setTimeout(() => {
        // On a slow machine the next steps of the zoom may be waiting still; they are told before this frame is drawn.
        nextFrame = requestAnimationFrame(() => {
          resting = undefined
          apply()
        })
      }, RESTS_AFTER_MS)
    }
    const stopWaiting = () => {
      clearTimeout(resting)
      cancelAnimationFrame(nextFrame)
    }
    // Not yet a zoom under way: the board is framed next, and must not be read from afar only after a rest.
    apply()
    followed = applied
    const stop = viewportStore.subscribe(follow)
    return () => {
      stop()
      stopWaiting()
    }
  }, [container, viewportStore, wordsFrom, scale])
}
