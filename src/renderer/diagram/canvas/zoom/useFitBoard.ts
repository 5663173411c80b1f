/*
 * Frames the cards together with the sheet, if there is one, in the part of the canvas that the
 * panels leave free. Sizes and nodes are read from the stores at each call, so the returned
 * function needs no render to be up to date.
 */
import { useReactFlow, useReactFlowStoreApi } from '@xyflow/react'
import { useCallback } from 'react'

import { unionRects } from '#renderer/geometry/rectangles.ts'
import { canvasRooms, sheetOf } from '#renderer/kit/zoom/canvasRooms.ts'
import { viewportOverRect } from '#renderer/kit/zoom/frameInRoom.ts'
import { travelMs } from '#renderer/kit/zoom/travelMs.ts'

import { noteTravel } from './boardTravel.ts'

/** Shows all of the board, beside the panels that float over it. Answers whether there was anything to show. */
export function useFitBoard(): () => boolean {
  const { getNodes, getNodesBounds, setViewport } = useReactFlow()
  const { viewportStore, optionsStore } = useReactFlowStoreApi()
  return useCallback(() => {
    const { width, height } = viewportStore.getState()
    const { domNode } = optionsStore.getState()
    const nodes = getNodes()
    // Without cards the bounds would be an empty rectangle at the origin, which would count as
    // content.
    const cards = nodes.length > 0 ? getNodesBounds(nodes) : undefined
    const sheet = domNode ? sheetOf(domNode) : undefined
    const content = unionRects([cards, sheet].filter((rect) => rect !== undefined))
    const pane = domNode?.closest('.bk-board') ?? domNode
    const viewport =
      content && viewportOverRect(content, { width, height }, pane ? canvasRooms(pane) : undefined)
    // Noted as the current travel, so that `travelEnded` waits for it.
    if (viewport) noteTravel(setViewport(viewport, { duration: travelMs() }))
    return viewport !== undefined
  }, [getNodes, getNodesBounds, setViewport, viewportStore, optionsStore])
}
