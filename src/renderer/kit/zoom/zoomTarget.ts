import type { Point } from '#renderer/geometry/rectangles.ts'

import {
  clampZoom,
  clampZoomTo,
  stepZoom,
  stepZoomAlong,
  ZOOM_HOME,
  type ZoomRange,
  type ZoomWay,
} from './zoomSteps.ts'

export type ZoomHow = ZoomWay | 'fit' | 'home'

/** What a canvas lets the wheel, the keys and the menus do. Points are in its own pixels, from its top left corner. */
export interface ZoomTarget {
  go(how: ZoomHow, at?: Point): void
  by(factor: number, at?: Point): void
  /** Moves the view sideways, in pixels of the screen. */
  pan?(dx: number): void
}

/** A canvas that can be shown at any zoom. */
export interface SteppedCanvas {
  zoom(): number
  /** What lies under the point stays there, or else the middle. */
  to(zoom: number, at?: Point): void
  fit(): void
  pan?(dx: number): void
}

export function steppedZoomTarget(canvas: SteppedCanvas, range?: ZoomRange): ZoomTarget {
  /** A canvas that stands beyond its limits stays there rather than go the other way. */
  const move = (way: ZoomWay, next: number, at: Point | undefined) => {
    const zoom = canvas.zoom()
    if (way === 'in' ? next > zoom : next < zoom) canvas.to(next, at)
  }
  const { pan } = canvas
  return {
    go(how, at) {
      if (how === 'fit') canvas.fit()
      else if (how === 'home') canvas.to(ZOOM_HOME, at)
      else move(how, range ? stepZoomAlong(canvas.zoom(), how, range) : stepZoom(canvas.zoom(), how), at)
    },
    by(factor, at) {
      const asked = canvas.zoom() * factor
      move(factor > 1 ? 'in' : 'out', range ? clampZoomTo(asked, range) : clampZoom(asked), at)
    },
    ...(pan && { pan: (dx: number) => pan(dx) }),
  }
}

/** From here on a wheel turns in notches; finer ones are a touchpad's. */
const NOTCH = 50
const NOTCH_FACTOR = 1.1

export function wheelFactor({ deltaY, deltaMode }: Pick<WheelEvent, 'deltaMode' | 'deltaY'>): number {
  const isNotched = deltaMode !== 0 || Math.abs(deltaY) >= NOTCH
  if (!isNotched || deltaY === 0) return Math.exp(-0.01 * deltaY)
  return deltaY < 0 ? NOTCH_FACTOR : 1 / NOTCH_FACTOR
}
