import { clamp, type Point } from '#renderer/geometry/rectangles.ts'
import { watchSize } from '#renderer/kit/tabs/watchSize.ts'
import { textScale } from '#renderer/kit/theme/tokenVariables.ts'
import { canvasRooms } from '#renderer/kit/zoom/canvasRooms.ts'
import { fitFloorAt, type Insets } from '#renderer/kit/zoom/frameInRoom.ts'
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
  /** What the person looks at. It stays where it is too, whatever others change around it. */
  hold(element: Element | undefined): void
  /** More or fewer boxes are drawn. */
  refold(): void
  /** Another drawing is shown. */
  showFromTop(): void
}

interface Seen {
  readonly pane: HTMLElement
  readonly sheet: HTMLElement
  readonly page: HTMLElement
  readonly stage: HTMLElement
}

interface Kept {
  readonly element: Element
  readonly at: Point
}

const FIT_STEP = 0.05
const REST_MS = 150
/** From smaller ones boxes leave out their people. */
const TELLS_FROM = 0.7

/**
 * The zoom of a chart, and where it lies in its scrolling pane. It writes to the page itself, so that no zoom draws
 * the boxes again. The drawing stays where it is while its pane changes size: a panel opens beside it without a jump.
 */
export function chartCamera(onZoom: (zoom: number) => void): ChartCamera {
  let seen: Seen | undefined
  let scale = textScale()
  let zoom = clampZoom(ZOOM_HOME * scale)
  /** A wheel or a pinch zooms many times a second. All boxes are laid out for other letters, so these wait for its end. */
  let isTurning = false
  let resting: ReturnType<typeof setTimeout> | undefined
  let kept: Kept | undefined
  /** What the person looks at, with how far the pane was scrolled: they may have scrolled on since. */
  let held: (Kept & { readonly scrolled: Point }) | undefined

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
    hold(held?.element)
  }

  function hold(element: Element | undefined) {
    held = seen && element && { element, at: placeIn(seen.pane, element), scrolled: scrolledTo(seen.pane) }
  }

  /** What is not to move, and where it was. */
  function standing({ pane }: Seen): Kept | undefined {
    if (kept?.element.isConnected) return kept
    if (!held?.element.isConnected) return undefined
    const { element, at, scrolled } = held
    const now = scrolledTo(pane)
    const place = { x: at.x + scrolled.x - now.x, y: at.y + scrolled.y - now.y }
    const isInSight = place.x > 0 && place.x < pane.clientWidth && place.y > 0 && place.y < pane.clientHeight
    return isInSight ? { element, at: place } : undefined
  }

  const settle = () => {
    if (!seen) return
    const place = placeIn(seen.pane, seen.stage)
    const stays = standing(seen)
    const moved = stays && placeIn(seen.pane, stays.element)
    kept = undefined
    const by = stays && moved ? { x: stays.at.x - moved.x, y: stays.at.y - moved.y } : { x: 0, y: 0 }
    layAt(seen, { x: place.x + by.x, y: place.y + by.y }, roomIn(seen))
  }

  /** Whatever this does to the size of the drawing, what lies under the point stays there. */
  const about = (at: Seen, point: Point, change: () => void) => {
    const place = placeIn(at.pane, at.stage)
    const before = at.stage.getBoundingClientRect()
    change()
    const after = at.stage.getBoundingClientRect()
    const x = point.x - ((point.x - place.x) / before.width) * after.width
    const y = point.y - ((point.y - place.y) / before.height) * after.height
    layAt(at, { x, y }, roomIn(at))
  }

  const to = (next: number, at?: Point) => {
    if (!seen || next === zoom) return
    const { pane, stage } = seen
    const { top, right, bottom, left } = roomIn(seen)
    const place = placeIn(pane, stage)
    const point = at ?? {
      x: (left + pane.clientWidth - right) / 2,
      // While the top of the chart is in sight, it stays.
      y: place.y >= top - 1 ? place.y : (top + pane.clientHeight - bottom) / 2,
    }
    const drawn = seen
    zoom = next
    clearTimeout(resting)
    if (isTurning) {
      about(drawn, point, () => (stage.style.scale = String(next)))
      resting = setTimeout(() => about(drawn, point, () => dress(drawn, zoom)), REST_MS)
    } else about(drawn, point, () => dress(drawn, next))
    onZoom(next)
  }

  const freeIn = ({ pane }: Seen, room: Insets) => ({
    width: pane.clientWidth - room.left - room.right,
    height: pane.clientHeight - room.top - room.bottom,
  })

  /** Shows the drawing from its top, in the middle. */
  const show = (at: Seen, next: number) => {
    zoom = next
    dress(at, next)
    const room = roomIn(at)
    const left = room.left + (freeIn(at, room).width - at.stage.offsetWidth * next) / 2
    layAt(at, { x: left, y: room.top }, room)
    onZoom(next)
  }

  /** Letters keep their size on the screen, so that a smaller chart is not always lower: the first zoom that fits counts. */
  const fit = () => {
    if (!seen) return
    const free = freeIn(seen, roomIn(seen))
    const floor = clampZoom(fitFloorAt(scale))
    const widest = fitZoom(free.width, seen.stage.offsetWidth, scale)
    for (let next = widest; next >= floor; next = next - FIT_STEP) {
      dress(seen, next)
      if (seen.stage.offsetHeight * next <= free.height) return show(seen, clampZoom(next))
    }
    show(seen, floor)
  }

  /** A chart opens no smaller than its boxes tell who leads each unit. */
  const open = (at: Seen) => {
    const { width } = freeIn(at, roomIn(at))
    show(at, Math.max(fitZoom(width, at.stage.offsetWidth, scale), clampZoom(TELLS_FROM * scale)))
  }

  /** A drawing that fits stays in the room, and a larger one leaves none of it free. */
  const pan = (dx: number) => {
    if (!seen) return
    const room = roomIn(seen)
    const { x, y } = placeIn(seen.pane, seen.stage)
    const last = room.left + freeIn(seen, room).width - seen.stage.offsetWidth * zoom
    const [least, most] = [Math.min(room.left, last), Math.max(room.left, last)]
    layAt(seen, { x: clamp(x + dx, least, most), y }, room)
  }

  const target = steppedZoomTarget({ zoom: () => zoom, to, fit, pan })
  return {
    target: {
      ...target,
      by(factor, at) {
        isTurning = true
        target.by(factor, at)
        isTurning = false
      },
    },
    refold() {
      if (!seen) return
      const { width, height } = freeIn(seen, roomIn(seen))
      const { offsetWidth, offsetHeight } = seen.stage
      const isWhole = offsetWidth * zoom <= width && offsetHeight * zoom <= height
      if (isWhole && !standing(seen)) show(seen, zoom)
      else settle()
    },
    showFromTop() {
      if (seen) show(seen, zoom)
    },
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
    hold,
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
      const opened = seen
      open(opened)
      // What stands beside the chart may still come and go while the screen is opened.
      let isTouched = false
      const touched = new AbortController()
      for (const act of ['keydown', 'pointerdown', 'wheel']) {
        window.addEventListener(act, () => void (isTouched = true), { capture: true, signal: touched.signal })
      }
      const letGo = watchSize([stage, pane], () => (isTouched ? settle() : open(opened)))
      return () => {
        clearTimeout(resting)
        touched.abort()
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

const scrolledTo = ({ scrollLeft, scrollTop }: Element): Point => ({ x: scrollLeft, y: scrollTop })
