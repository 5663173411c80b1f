import { type PointerEvent as ReactPointerEvent, useEffect, useState } from 'react'

import type { Rect, Size } from '#renderer/geometry/rectangles.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { usePointerDrag } from '#renderer/kit/pointer/usePointerDrag.ts'

import type { PicturePane } from './usePicturePane.ts'

interface PictureOverviewProps {
  readonly pane: PicturePane
  readonly content: Size
  readonly zoom: number
  readonly blocks: readonly Rect[]
}

const ROOM: Size = { width: 180, height: 120 }

/** The whole of a picture that is larger than its pane, with the part that shows. A press goes there. */
export function PictureOverview({ pane: { element, room }, content, zoom, blocks }: PictureOverviewProps) {
  const { t } = useStrings()
  const [{ left, top }, setScrolled] = useState({ left: 0, top: 0 })
  useEffect(() => {
    if (!element) return undefined
    const follow = () => setScrolled({ left: element.scrollLeft, top: element.scrollTop })
    follow()
    element.addEventListener('scroll', follow, { passive: true })
    return () => element.removeEventListener('scroll', follow)
  }, [element])

  const scale = Math.min(ROOM.width / content.width, ROOM.height / content.height)
  const [map, setMap] = useState<SVGSVGElement | null>(null)
  const show = ({ clientX, clientY }: PointerEvent | ReactPointerEvent) => {
    const box = map!.getBoundingClientRect()
    element?.scrollTo(
      ((clientX - box.left) / scale) * zoom - room.width / 2,
      ((clientY - box.top) / scale) * zoom - room.height / 2,
    )
  }
  const { onPointerDown } = usePointerDrag({ onStart: show, onMove: (_, event) => show(event) })

  return (
    <svg
      ref={setMap}
      className="obs-overview"
      role="img"
      aria-label={t('observation.mapOverview')}
      width={content.width * scale}
      height={content.height * scale}
      viewBox={`0 0 ${content.width} ${content.height}`}
      onPointerDown={onPointerDown}
    >
      <path
        className="obs-overview__cards"
        d={blocks.map(({ x, y, width, height }) => `M${x} ${y}h${width}v${height}h${-width}z`).join('')}
      />
      <rect
        className="obs-overview__seen"
        x={left / zoom}
        y={top / zoom}
        width={Math.min(content.width, room.width / zoom)}
        height={Math.min(content.height, room.height / zoom)}
      />
    </svg>
  )
}
