import { Panel, useReactFlow, useViewportStore } from '@xyflow/react'
import { memo } from 'react'

import { CanvasDock } from '#renderer/kit/zoom/CanvasDock.tsx'
import type { DockViewsProps } from '#renderer/kit/zoom/DockViews.tsx'
import { fitFloorAt } from '#renderer/kit/zoom/frameInRoom.ts'
import { travelMs } from '#renderer/kit/zoom/travelMs.ts'
import { useTextScale } from '#renderer/kit/zoom/useTextScale.ts'
import { stepZoom, ZOOM_HOME } from '#renderer/kit/zoom/zoomSteps.ts'

import { useFitBoard } from './useFitBoard.ts'

interface ZoomControlsProps {
  readonly views: DockViewsProps
  readonly note?: string | undefined
}

/** The zoom of a board, at its lower left, with what else is shown or hidden there. */
export const ZoomControls = memo(function ZoomControls({ views, note }: ZoomControlsProps) {
  const zoom = useViewportStore(({ transform }) => transform[2])
  const { zoomTo } = useReactFlow()
  const fit = useFitBoard()
  return (
    <Panel position="bottom-left">
      <CanvasDock
        {...views}
        note={note}
        zoom={zoom}
        fitFloor={fitFloorAt(useTextScale())}
        onZoomIn={() => void zoomTo(stepZoom(zoom, 'in'))}
        onZoomOut={() => void zoomTo(stepZoom(zoom, 'out'))}
        onFit={() => void fit()}
        onHome={() => void zoomTo(ZOOM_HOME, { duration: travelMs() })}
        corner={false}
        data-testid="zoom-controls"
      />
    </Panel>
  )
})
