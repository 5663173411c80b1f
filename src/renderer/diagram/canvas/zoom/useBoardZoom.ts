import { useReactFlow, useReactFlowStoreApi } from '@xyflow/react'
import { type RefObject, useCallback } from 'react'

import { useCanvasZoom } from '#renderer/kit/zoom/useCanvasZoom.ts'
import { zoomAbout } from '#renderer/kit/zoom/zoomAbout.ts'
import { steppedZoomTarget } from '#renderer/kit/zoom/zoomTarget.ts'

import { useFitBoard } from './useFitBoard.ts'

/** The canvas answers wheel and pinch by itself, and the board's shortcuts the plain keys. */
const OTHERS_DO = { wheel: false, plainKeys: false }

/** Zooms a board by the keys and menus that every canvas has. Answers the reference for its element. */
export function useBoardZoom(
  containerRef: RefObject<HTMLElement | null>,
): (element: HTMLElement | null) => void {
  const { getViewport, getZoom, setViewport } = useReactFlow()
  const { viewportStore } = useReactFlowStoreApi()
  const fit = useFitBoard()
  const middle = () => {
    const { width, height } = viewportStore.getState()
    return { x: width / 2, y: height / 2 }
  }
  const target = steppedZoomTarget({
    zoom: getZoom,
    to(zoom, at = middle()) {
      void setViewport(zoomAbout(getViewport(), at, zoom))
    },
    fit: () => void fit(),
    pan(dx) {
      const viewport = getViewport()
      void setViewport({ ...viewport, x: viewport.x + dx })
    },
  })
  const attach = useCanvasZoom(target, OTHERS_DO)
  return useCallback(
    (element: HTMLElement | null) => {
      containerRef.current = element
      attach(element)
    },
    [containerRef, attach],
  )
}
