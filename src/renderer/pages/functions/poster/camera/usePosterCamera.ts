import { type RefObject, use, useEffect, useLayoutEffect, useState } from 'react'

import type { Point, Rect, Size } from '#renderer/geometry/rectangles.ts'
import type { BoardViewport } from '#renderer/kit/zoom/frameInRoom.ts'
import { panInto } from '#renderer/kit/zoom/panIntoView.ts'
import { canvasZoomProps } from '#renderer/kit/zoom/readingDistance.ts'
import { useCanvasZoom } from '#renderer/kit/zoom/useCanvasZoom.ts'
import { useTextScale } from '#renderer/kit/zoom/useTextScale.ts'
import { zoomAbout } from '#renderer/kit/zoom/zoomAbout.ts'
import { steppedZoomTarget, type ZoomTarget } from '#renderer/kit/zoom/zoomTarget.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { ViewerKeepContext, type ViewerKeeps } from '#renderer/shell/preferences/useViewerKeeps.ts'
import { listeners } from '#shared/listeners.ts'

import {
  fittedCamera,
  heldInView,
  keptCamera,
  type KeptCamera,
  openingCamera,
  POSTER_ZOOM,
} from './cameraMoves.ts'

/** After so long without a move the poster is drawn sharp again, and where it stands is kept. */
const SETTLE_MS = 250
const CLEAR_OF_EDGE = 24
/** What is to be read is brought nearer when it is smaller than this. */
const READ_FROM = 0.85

/** How the poster stands in its pane: one transform of the stage, so that no move lays anything out. */
export interface PosterCamera {
  at(): BoardViewport
  readonly target: ZoomTarget
  /** Told of each new zoom. Answers how to stop. */
  onZoom(tell: () => void): () => void
  panBy(dx: number, dy: number): void
  /** Brings something drawn into view, and nearer if it is to be read. */
  follow(element: Element, read?: 'read'): void
  /** Moves something out from under the panel that has opened over the end of the pane. */
  uncover(element: Element): void
  /** Something has opened or closed beside the pane that the poster makes room for. */
  besideMoved(): void
}

interface Seen {
  readonly pane: RefObject<HTMLElement | null>
  readonly stage: RefObject<HTMLElement | null>
  readonly page: Size
  readonly viewId: string
}

/** Answers the same camera for as long as the poster is up. */
export function usePosterCamera(seen: Seen): PosterCamera {
  const scale = useTextScale()
  const keeps = use(ViewerKeepContext)
  const latest = useLatest({ ...seen, scale, keeps })
  const [camera] = useState(() => posterCamera(() => latest.current))

  const { pane } = seen
  const attachZoom = useCanvasZoom(camera.target)
  useLayoutEffect(() => {
    attachZoom(pane.current)
    return () => attachZoom(null)
  }, [attachZoom, pane])
  useLayoutEffect(() => camera.readAt(scale), [camera, scale])
  useEffect(() => camera.close, [camera])
  return camera
}

interface Latest extends Seen {
  readonly scale: number
  readonly keeps: ViewerKeeps | undefined
}

const placeKey = (viewId: string) => `posterPlace:${viewId}`

function posterCamera(latest: () => Latest) {
  let at: BoardViewport = { x: 0, y: 0, zoom: 1 }
  /** The text size that the camera was last set for. */
  let readAtScale: number | undefined
  let isAsOpened = true
  let settling: ReturnType<typeof setTimeout> | undefined
  let paneWas = new DOMRect()
  const zoomed = listeners()

  const paneBox = () => latest().pane.current?.getBoundingClientRect() ?? new DOMRect()
  /** What no panel lies over. */
  const freeSize = (): Size => {
    const { width, height } = paneBox()
    const { pane } = latest()
    const covered = pane.current && getComputedStyle(pane.current).getPropertyValue('--poster-covered')
    return { width: width - (Number.parseFloat(covered ?? '') || 0), height }
  }
  const inPane = (element: Element): Rect => {
    const { x, y, width, height } = element.getBoundingClientRect()
    return { x: x - paneBox().x, y: y - paneBox().y, width, height }
  }
  const middle = (): Point => ({ x: paneBox().width / 2, y: paneBox().height / 2 })

  function place(next: BoardViewport): void {
    const { stage, page, scale } = latest()
    if (!stage.current) return
    const before = at
    at = heldInView(next, paneBox(), page)
    paneWas = paneBox()
    stage.current.style.transform = `translate(${at.x}px, ${at.y}px) scale(${at.zoom})`
    markDistance(stage.current, at.zoom, scale)
    if (at.zoom !== before.zoom) zoomed.tell()
  }

  function move(next: BoardViewport): void {
    const pane = latest().pane.current
    if (!pane) return
    isAsOpened = false
    place(next)
    pane.setAttribute('data-moving', '')
    clearTimeout(settling)
    settling = setTimeout(() => {
      const { viewId, scale, keeps } = latest()
      pane.removeAttribute('data-moving')
      keeps?.keep(placeKey(viewId), { ...at, scale } satisfies KeptCamera)
    }, SETTLE_MS)
  }

  function open(): void {
    const { page, scale, viewId, keeps } = latest()
    place(keptCamera(keeps?.read(placeKey(viewId)), scale) ?? openingCamera(paneBox(), page, scale))
    isAsOpened = true
  }

  const fitIn = (size: Size) => fittedCamera(size, latest().page, latest().scale)
  const zoomTo = (zoom: number, point = middle()) => move(zoomAbout(at, point, zoom, POSTER_ZOOM))
  const panBy = (dx: number, dy: number) => move({ ...at, x: at.x + dx, y: at.y + dy })

  return {
    at: () => at,
    onZoom: zoomed.add,
    panBy,
    target: steppedZoomTarget(
      {
        zoom: () => at.zoom,
        to: zoomTo,
        fit() {
          const fitted = fitIn(freeSize())
          if (fitted) move(fitted)
        },
        pan: (dx) => panBy(dx, 0),
      },
      POSTER_ZOOM,
    ),
    follow(element: Element, read?: 'read') {
      const { scale } = latest()
      if (read && at.zoom < READ_FROM * scale) {
        const { x, y, width, height } = inPane(element)
        zoomTo(scale, { x: x + width / 2, y: y + height / 2 })
      }
      const { dx, dy } = panInto(inPane(element), { x: 0, y: 0, ...freeSize() }, CLEAR_OF_EDGE)
      if (dx !== 0 || dy !== 0) panBy(dx, dy)
    },
    uncover(element: Element) {
      const { x, width } = inPane(element)
      const free = freeSize().width - CLEAR_OF_EDGE
      if (width < free && x + width > free) panBy(free - x - width, 0)
    },
    besideMoved() {
      const [before, now] = [paneWas, paneBox()]
      if (now.left === before.left) return
      const fitted = isSame(at, fitIn(before)) ? fitIn(now) : undefined
      const { x, y, zoom } = fitted ?? at
      // The zoom of every canvas holds its drawing still on the screen, and will take this back.
      place({ x: x + now.left - before.left, y, zoom })
    },
    /** Opens the poster; when the person chooses another text size, its letters follow. */
    readAt(scale: number) {
      const before = readAtScale
      readAtScale = scale
      if (before === undefined || isAsOpened) open()
      else if (before !== scale) zoomTo((at.zoom * scale) / before)
    },
    close: () => clearTimeout(settling),
  }
}

/** Letters follow the zoom in steps, since each has the browser style every tile again. */
const ZOOM_STEPS = 20

function markDistance(stage: HTMLElement, zoom: number, scale: number): void {
  const { '--canvas-zoom': exact, ...marks } = canvasZoomProps(zoom, undefined, scale)
  for (const [name, value] of Object.entries(marks)) {
    if (stage.getAttribute(name) !== value) stage.setAttribute(name, value)
  }
  const stepped = String(Math.floor(Number(exact) * ZOOM_STEPS + 0.001) / ZOOM_STEPS)
  if (stage.style.getPropertyValue('--canvas-zoom') !== stepped) {
    stage.style.setProperty('--canvas-zoom', stepped)
  }
}

/** Up to what rounding does. */
function isSame(one: BoardViewport, other: BoardViewport | undefined): boolean {
  if (!other) return false
  const { x, y, zoom } = other
  return Math.abs(one.zoom - zoom) < 0.002 && Math.abs(one.x - x) < 1 && Math.abs(one.y - y) < 1
}
