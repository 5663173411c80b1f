import { type ReactNode, useSyncExternalStore } from 'react'

import { CanvasDock } from '#renderer/kit/zoom/CanvasDock.tsx'
import { useTextScale } from '#renderer/kit/zoom/useTextScale.ts'

import { FIT_FLOOR, POSTER_ZOOM } from './camera/cameraMoves.ts'
import type { PosterCamera } from './camera/usePosterCamera.ts'

/** The zoom of a poster, in the strip below it. */
export function PosterDock({ camera, extra }: { camera: PosterCamera; extra: ReactNode }) {
  const zoom = useSyncExternalStore(camera.onZoom, () => camera.at().zoom)
  const { go } = camera.target
  return (
    <CanvasDock
      zoom={zoom}
      floor={POSTER_ZOOM.floor}
      ceiling={POSTER_ZOOM.ceiling}
      fitFloor={FIT_FLOOR * useTextScale()}
      corner={false}
      onZoomIn={() => go('in')}
      onZoomOut={() => go('out')}
      onFit={() => go('fit')}
      onHome={() => go('home')}
      extra={extra}
    />
  )
}
