import './picture.css'
import {
  type PointerEvent,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'

import type { Point, Rect, Size } from '#renderer/geometry/rectangles.ts'
import { locatedSelector } from '#renderer/kit/pages/useLocated.ts'
import { usePointerDrag } from '#renderer/kit/pointer/usePointerDrag.ts'
import { CanvasDock } from '#renderer/kit/zoom/CanvasDock.tsx'
import { canvasZoomProps } from '#renderer/kit/zoom/readingDistance.ts'
import { useCanvasZoom } from '#renderer/kit/zoom/useCanvasZoom.ts'
import { useTextScale } from '#renderer/kit/zoom/useTextScale.ts'
import { steppedZoomTarget } from '#renderer/kit/zoom/zoomTarget.ts'

import { PICTURE_RANGE } from './fitPicture.ts'
import { PictureOverview } from './PictureOverview.tsx'
import type { PicturePane } from './usePicturePane.ts'
import type { PictureView } from './usePictureView.ts'

interface PictureFrameProps {
  readonly pane: PicturePane
  readonly view: PictureView
  readonly zoom: number
  readonly content: Size
  readonly selectedKey: string | undefined
  readonly label: string
  readonly guide: string
  /** Every card, where a small map may show the whole picture. It does once that is larger than the pane. */
  readonly blocks?: readonly Rect[] | undefined
  /** Further controls beside the zoom. */
  readonly dockExtra?: ReactNode
  /** What stands behind them. */
  readonly foot?: ReactNode
  /** Lies over the picture, in pixels of the screen. */
  readonly over?: ReactNode
  /** Lies in the units of the picture. */
  readonly children: ReactNode
}

/** Where something was on the pane, and which share of the picture lay there. */
interface Held {
  readonly at: Point
  readonly share: Point
}

/** Words keep their size on screen, so that a card has room for fewer lines the further away it is. */
const LINES_FROM = [0.35, 0.6, 0.9]

/** A picture that scrolls, pans and zooms. */
export function PictureFrame({
  pane,
  view,
  zoom,
  content,
  selectedKey,
  label,
  guide,
  blocks,
  dockExtra,
  foot,
  over,
  children,
}: PictureFrameProps) {
  const scale = useTextScale()
  const [held, hold] = useState<Held>()
  const [isMapOn, setMapOn] = useState(true)
  const { element } = pane
  const [width, height] = [content.width * zoom, content.height * zoom]
  const isFitted = view.zoom === undefined
  const shownBlocks = width > pane.room.width || height > pane.room.height ? blocks : undefined

  // What lies under the pointer stays there, also where the picture is laid out anew for its zoom.
  const settle = useEffectEvent(({ at, share }: Held) => {
    element?.scrollTo(share.x * width - at.x, share.y * height - at.y)
  })
  useLayoutEffect(() => {
    if (held) settle(held)
  }, [held])

  // A record may be chosen elsewhere, or be covered by the reader that opens beside it.
  const showSelected = useEffectEvent(() => {
    if (selectedKey === undefined) return
    element
      ?.querySelector(locatedSelector(selectedKey, 'data-key'))
      ?.scrollIntoView({ block: 'nearest', inline: 'nearest' })
  })
  useLayoutEffect(() => {
    if (!isFitted) return
    element?.scrollTo(0, 0)
    showSelected()
  }, [element, width, height, isFitted])
  useEffect(() => showSelected(), [element, selectedKey])

  const target = steppedZoomTarget(
    {
      zoom: () => zoom,
      to(next, at) {
        if (element) hold(heldAt(element, at, { width, height }))
        view.zoomTo(next)
      },
      fit: view.fit,
    },
    PICTURE_RANGE,
  )
  const zooms = useCanvasZoom(target)
  const pan = usePanning(element)
  const marks = canvasZoomProps(zoom, undefined, scale)
  const reading = zoom / scale

  return (
    <div className="obs-picture">
      <div ref={zooms} className="obs-picture__room">
        <div
          ref={pane.attach}
          className="obs-picture__pane"
          // What scrolls must be reached by keys.
          tabIndex={0}
          role="region"
          aria-label={label}
          data-guide={guide}
          data-distance={marks['data-distance']}
          data-lines={LINES_FROM.filter((from) => reading >= from).length}
          style={{ '--canvas-zoom': marks['--canvas-zoom'] } as object}
          onPointerDown={pan}
        >
          <div
            className="obs-picture__sheet"
            style={{ width, height, '--sheet-width': `${width}px` } as object}
          >
            <div className="obs-picture__drawing" style={{ ...content, transform: `scale(${zoom})` }}>
              {children}
            </div>
            {over}
          </div>
        </div>
        {shownBlocks && isMapOn && (
          <PictureOverview pane={pane} blocks={shownBlocks} content={content} zoom={zoom} />
        )}
      </div>
      <footer className="obs-picture__foot">
        <CanvasDock
          corner={false}
          zoom={zoom}
          floor={PICTURE_RANGE.floor}
          ceiling={PICTURE_RANGE.ceiling}
          onZoomIn={() => target.go('in')}
          onZoomOut={() => target.go('out')}
          onFit={view.fit}
          onHome={() => target.go('home')}
          map={shownBlocks && { on: isMapOn, onToggle: () => setMapOn(!isMapOn) }}
          extra={dockExtra}
        />
        {foot}
      </footer>
    </div>
  )
}

function heldAt(element: HTMLElement, asked: Point | undefined, { width, height }: Size): Held {
  const at = asked ?? { x: element.clientWidth / 2, y: element.clientHeight / 2 }
  const share = (place: number, length: number) => (length > 0 ? place / length : 0)
  return {
    at,
    share: {
      x: share(element.scrollLeft + at.x, width),
      y: share(element.scrollTop + at.y, height),
    },
  }
}

/** Drags the picture along, from anywhere but what can be pressed. */
function usePanning(element: HTMLElement | null) {
  const from = useRef<Point>({ x: 0, y: 0 })
  const { onPointerDown } = usePointerDrag({
    onStart() {
      element?.focus({ preventScroll: true })
      if (element) from.current = { x: element.scrollLeft, y: element.scrollTop }
    },
    onMove: ({ dx, dy }) => element?.scrollTo(from.current.x - dx, from.current.y - dy),
  })
  return (event: PointerEvent<HTMLElement>) => {
    if (!(event.target as Element).closest('button')) onPointerDown(event)
  }
}
