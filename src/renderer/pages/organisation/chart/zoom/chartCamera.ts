import type { Point } from '#renderer/geometry/rectangles.ts'
import { watchSize } from '#renderer/kit/tabs/watchSize.ts'
import { textScale } from '#renderer/kit/theme/tokenVariables.ts'
import { canvasRooms } from '#renderer/kit/zoom/canvasRooms.ts'
import type { Insets } from '#renderer/kit/zoom/frameInRoom.ts'
import { canvasZoomProps } from '#renderer/kit/zoom/readingDistance.ts'
import { clampZoom, ZOOM_HOME } from '#renderer/kit/zoom/zoomSteps.ts'
import { steppedZoomTarget, type ZoomTarget } from '#renderer/kit/zoom/zoomTarget.ts'

import { chartRoom, fitZoom } from './chartRoom.ts'

export interface ChartCamera {
  readonly target: ZoomTarget
  /** Takes the pane, whose only child holds the page with the stage; answers how to let go of it. */
  attach(pane: HTMLElement): () => void
  /** The text size has changed. */
  followText(scale: number): void
  /** Whatever changes at once, this element stays where it is on the screen. */
  keep(element: Element | null): void
  /** The drawing has changed. */
  settle(): void
}

interface Seen {
  readonly pane: HTMLElement
  readonly sheet: HTMLElement
  readonly page: HTMLElement
  readonly stage: HTMLElement
}

/** Larger letters make boxes higher, so that the zoom that fits is found in a few steps. */
const FIT_STEPS = 4

/**
 * The zoom of a chart, and where it lies in its scrolling pane. It writes to the page itself, so that no zoom draws
 * the boxes again. The drawing stays where it is while its pane changes size: a panel opens beside it without a jump.
 */
export function chartCamera(onZoom: (zoom: number) => void): ChartCamera {
  let seen: Seen | undefined
  let scale = textScale()
  let zoom = clampZoom(ZOOM_HOME * scale)
  let kept: { readonly element: Element; readonly at: Point } | undefined

  const roomIn = ({ pane, stage }: Seen): Insets =>
    chartRoom(
      { width: pane.clientWidth, height: pane.clientHeight },
      { width: stage.offsetWidth, height: stage.offsetHeight },
      canvasRooms(pane, pane.parentElement ?? pane),
    )

  const dress = ({ pane, stage }: Seen, next: number) => {
    const marks = canvasZoomProps(next, undefined, scale)
    pane.dataset['distance'] = marks['data-distance']
    pane.style.setProperty('--canvas-zoom', marks['--canvas-zoom'])
    stage.style.scale = String(next)
  }

  /** Lays the corner of the drawing there, and leaves room to scroll it clear of what floats over it. */
  const layAt = ({ pane, sheet, page, stage }: Seen, { x, y }: Point, room: Insets) => {
    const [width, height] = [stage.offsetWidth * zoom, stage.offsetHeight * zoom]
    const start = Math.max(x, room.left)
    Object.assign(page.style, { width: `${width}px`, height: `${height}px` })
    Object.assign(sheet.style, {
      width: `${width + room.right}px`,
      height: `${height + room.bottom}px`,
      marginLeft: `${start}px`,
      marginTop: `${room.top}px`,
    })
    pane.scrollLeft = start - x
    pane.scrollTop = room.top - y
  }

  const settle = () => {
    if (!seen) return
    const place = placeIn(seen.pane, seen.stage)
    const held = kept?.element.isConnected ? kept : undefined
    const moved = held && placeIn(seen.pane, held.element)
    kept = undefined
    const by = held && moved ? { x: held.at.x - moved.x, y: held.at.y - moved.y } : { x: 0, y: 0 }
    layAt(seen, { x: place.x + by.x, y: place.y + by.y }, roomIn(seen))
  }

  const to = (next: number, at?: Point) => {
    if (!seen || next === zoom) return
    const { pane, stage } = seen
    const room = roomIn(seen)
    const place = placeIn(pane, stage)
    const about = at ?? {
      x: (room.left + pane.clientWidth - room.right) / 2,
      // While the top of the chart is in sight, it stays.
      y: place.y >= room.top - 1 ? place.y : (room.top + pane.clientHeight - room.bottom) / 2,
    }
    const before = stage.getBoundingClientRect()
    zoom = next
    dress(seen, next)
    const after = stage.getBoundingClientRect()
    const x = about.x - ((about.x - place.x) / before.width) * after.width
    const y = about.y - ((about.y - place.y) / before.height) * after.height
    layAt(seen, { x, y }, room)
    onZoom(next)
  }

  const fit = () => {
    if (!seen) return
    const { pane, stage } = seen
    const room = roomIn(seen)
    const free = {
      width: pane.clientWidth - room.left - room.right,
      height: pane.clientHeight - room.top - room.bottom,
    }
    zoom = clampZoom(ZOOM_HOME * scale)
    for (let step = 0; step < FIT_STEPS; step++) {
      dress(seen, zoom)
      zoom = fitZoom(free, { width: stage.offsetWidth, height: stage.offsetHeight }, scale)
    }
    dress(seen, zoom)
    layAt(seen, { x: room.left + (free.width - stage.offsetWidth * zoom) / 2, y: room.top }, room)
    onZoom(zoom)
  }

  const pan = (dx: number) => {
    if (!seen) return
    const { x, y } = placeIn(seen.pane, seen.stage)
    layAt(seen, { x: x + dx, y }, roomIn(seen))
  }

  return {
    target: steppedZoomTarget({ zoom: () => zoom, to, fit, pan }),
    settle,
    keep(element) {
      if (!seen || !element) return
      const now = { element, at: placeIn(seen.pane, element) }
      kept = now
      // Sizes are told at the end of a frame.
      requestAnimationFrame(() =>
        requestAnimationFrame(() => {
          if (kept === now) kept = undefined
        }),
      )
    },
    followText(next) {
      const was = scale
      scale = next
      if (next !== was) to(clampZoom((zoom * next) / was))
    },
    attach(pane) {
      const [sheet, page, stage] = [
        ...pane.querySelectorAll<HTMLElement>('.chart__sheet, .chart__page, .chart__stage'),
      ]
      if (!sheet || !page || !stage) throw new Error('a chart has a stage on its page')
      seen = { pane, sheet, page, stage }
      fit()
      const letGo = watchSize([stage, pane], settle)
      return () => {
        letGo()
        seen = undefined
      }
    },
  }
}

/** Where something on the page begins, from the corner of the pane as it is seen. */
function placeIn(pane: Element, element: Element): Point {
  const [outer, inner] = [pane.getBoundingClientRect(), element.getBoundingClientRect()]
  return { x: inner.left - outer.left, y: inner.top - outer.top }
}
