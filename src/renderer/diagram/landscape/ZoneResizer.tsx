import {
  type BoardGeometry,
  canvasRect,
  canvasSizeFromPointer,
  type ResizableZone,
} from '#renderer/geometry/boardLimits.ts'
import type { Rect, Size } from '#renderer/geometry/rectangles.ts'
import { zoneRect, zoneSizeFromPointer } from '#renderer/geometry/zones.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { inSentence } from '#shared/words/labelForms.ts'

import { placed } from '../canvas/placed.ts'
import { useBoardDrag } from './useBoardDrag.ts'

/** What a drag has made of the sheet so far; nothing of it is stored yet. */
export type GeometryPreview = Pick<BoardGeometry, 'canvas' | 'zones'>

const THICKNESS = 10
const CORNER = 22

interface Resizing {
  /** As it is stored. */
  readonly geometry: BoardGeometry
  /** As it is drawn now. */
  readonly drawn: BoardGeometry
  readonly onPreview: (preview: GeometryPreview | undefined) => void
}

interface ZoneResizerProps extends Resizing {
  readonly zone: ResizableZone
  readonly onResize: (zone: ResizableZone, size: number) => void
}

/** The inner edge of a band, by which it is made deeper. */
export function ZoneResizer({ zone, geometry, drawn, onPreview, onResize }: ZoneResizerProps) {
  const { t, language } = useStrings()
  const onPointerDown = useBoardDrag({
    valueAt: (at) => zoneSizeFromPointer(zone, at, geometry),
    show: (size) =>
      onPreview(size === undefined ? undefined : { zones: { ...geometry.zones, [zone]: { size } } }),
    store: (size) => onResize(zone, size),
  })
  const isRow = zone === 'actors' || zone === 'management'
  return (
    <div
      className="bk-seam nodrag nopan"
      role="separator"
      aria-orientation={isRow ? 'horizontal' : 'vertical'}
      aria-label={t('zone.resizeBand', { name: inSentence(t(`zone.${zone}`), language) })}
      style={{ ...placed(seamRect(zone, zoneRect(zone, drawn))), cursor: isRow ? 'ns-resize' : 'ew-resize' }}
      onPointerDown={onPointerDown}
    />
  )
}

function seamRect(zone: ResizableZone, { x, y, width, height }: Rect): Rect {
  const half = THICKNESS / 2
  const seams: Record<ResizableZone, Rect> = {
    actors: { x, y: y + height - half, width, height: THICKNESS },
    management: { x, y: y - half, width, height: THICKNESS },
    inputChannels: { x: x + width - half, y, width: THICKNESS, height },
    externalSystems: { x: x - half, y, width: THICKNESS, height },
  }
  return seams[zone]
}

interface CanvasResizerProps extends Resizing {
  readonly onResize: (size: Size) => void
}

/** The right and lower edges of the sheet, and the corner between them. */
export function CanvasResizer({ drawn, ...resizing }: CanvasResizerProps) {
  return canvasHandles(canvasRect(drawn)).map((handle) => (
    <SheetEdge key={handle.edge} {...resizing} {...handle} />
  ))
}

type SheetHandle = ReturnType<typeof canvasHandles>[number]

function canvasHandles({ x, y, width, height }: Rect) {
  const half = THICKNESS / 2
  return [
    {
      edge: 'right',
      cursor: 'ew-resize',
      rect: { x: x + width - half, y, width: THICKNESS, height: height - CORNER },
    },
    {
      edge: 'bottom',
      cursor: 'ns-resize',
      rect: { x, y: y + height - half, width: width - CORNER, height: THICKNESS },
    },
    {
      edge: 'corner',
      cursor: 'nwse-resize',
      rect: {
        x: x + width - CORNER,
        y: y + height - CORNER,
        width: CORNER + half,
        height: CORNER + half,
      },
    },
  ] as const
}

function SheetEdge({
  edge,
  cursor,
  rect,
  geometry,
  onPreview,
  onResize,
}: SheetHandle & Omit<CanvasResizerProps, 'drawn'>) {
  const { t } = useStrings()
  const onPointerDown = useBoardDrag({
    valueAt: (at) => canvasSizeFromPointer(at, geometry, edge),
    show: (canvas) => onPreview(canvas && { canvas }),
    store: onResize,
  })
  return (
    <div
      className="bk-seam nodrag nopan"
      role="separator"
      aria-label={t('zone.resizeCanvas', { name: t(`zone.edge.${edge}`) })}
      data-edge={edge}
      style={{ ...placed(rect), cursor }}
      onPointerDown={onPointerDown}
    />
  )
}
