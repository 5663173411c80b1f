/*
 * Places the zoom dock on the canvas and turns its buttons into moves of the viewport. The number
 * it shows comes from `useZoomInWords`, which lags a little behind, while the steps start from the
 * zoom that the canvas has at the moment of the press.
 */
import { Panel, useReactFlow } from '@xyflow/react'
import { memo } from 'react'

import { CanvasDock } from '#renderer/kit/zoom/CanvasDock.tsx'
import type { DockViewsProps } from '#renderer/kit/zoom/DockViews.tsx'
import { fitFloorAt } from '#renderer/kit/zoom/frameInRoom.ts'
import { travelMs } from '#renderer/kit/zoom/travelMs.ts'
import { useTextScale } from '#renderer/kit/zoom/useTextScale.ts'
import { stepZoom, ZOOM_HOME } from '#renderer/kit/zoom/zoomSteps.ts'
import { useSteady } from '#renderer/shell/places/useSteady.ts'

import { useFitBoard } from './useFitBoard.ts'
import { useZoomInWords } from './useZoomInWords.ts'

interface ZoomControlsProps {
  readonly views: DockViewsProps
  readonly note?: string | undefined
}

/** The zoom of a board, at its lower left, with what else is shown or hidden there. */
export const ZoomControls = memo(function ZoomControls({ views, note }: ZoomControlsProps) {
  const { getZoom, zoomTo } = useReactFlow()
  const fit = useFitBoard()
  const acts = useSteady({
    // `getZoom` reads the store when called, so two quick presses step on from each other and not
    // from the last render.
    onZoomIn: () => void zoomTo(stepZoom(getZoom(), 'in')),
    onZoomOut: () => void zoomTo(stepZoom(getZoom(), 'out')),
    onFit: () => void fit(),
    // Unlike the steps, the way home is given a duration.
    onHome: () => void zoomTo(ZOOM_HOME, { duration: travelMs() }),
  })
  return (
    <Panel position="bottom-left">
      <CanvasDock
        {...views}
        note={note}
        zoom={useZoomInWords()}
        fitFloor={fitFloorAt(useTextScale())}
        {...acts}
        corner={false}
        data-testid="zoom-controls"
      />
    </Panel>
  )
})
