import { useReactFlowStoreApi } from '@xyflow/react'
import { useEffect, useState } from 'react'

const EVERY_MS = 100

/**
 * The zoom of the board as it is written. Nobody reads a number that changes with every frame, and each one has the
 * browser lay out and paint the page again.
 */
export function useZoomInWords(): number {
  const { viewportStore } = useReactFlowStoreApi()
  const [zoom, setZoom] = useState(() => viewportStore.getState().transform[2])
  useEffect(() => {
    let next: ReturnType<typeof setTimeout> | undefined
    const follow = () => {
      next ??= setTimeout(() => {
        next = undefined
        setZoom(viewportStore.getState().transform[2])
      }, EVERY_MS)
    }
    // The board may have been framed since this was drawn.
    follow()
    const stop = viewportStore.subscribe(follow)
    return () => {
      stop()
      clearTimeout(next)
    }
  }, [viewportStore])
  return zoom
}
