import { useMemo, useState } from 'react'

import { clampZoomTo, ZOOM_FLOOR } from '#renderer/kit/zoom/zoomSteps.ts'

import { PICTURE_RANGE } from './fitPicture.ts'

/** How a person looks at a picture. Its page holds this, so that it outlives the picture. */
export interface PictureView {
  readonly size: 'large' | 'small'
  setSize(size: 'large' | 'small'): void
  /** Absent while the picture is fitted into its room. */
  readonly zoom?: number
  /** The least zoom at which it is fitted. */
  readonly fitFloor: number
  zoomTo(zoom: number): void
  fit(): void
}

interface Looked {
  readonly zoom?: number
  readonly fitFloor: number
}

export function usePictureView({ opensFitted = false } = {}): PictureView {
  const [size, setSize] = useState<'large' | 'small'>('large')
  const [looked, setLooked] = useState<Looked>({ fitFloor: ZOOM_FLOOR, ...(!opensFitted && { zoom: 1 }) })
  return useMemo(
    () => ({
      size,
      setSize,
      ...looked,
      zoomTo: (zoom) => setLooked(({ fitFloor }) => ({ fitFloor, zoom: clampZoomTo(zoom, PICTURE_RANGE) })),
      // Asked for by a person, it shows all there is.
      fit: () => setLooked({ fitFloor: PICTURE_RANGE.floor }),
    }),
    [size, looked],
  )
}
