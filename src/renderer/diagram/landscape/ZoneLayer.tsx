import './landscape.css'
import { ViewportPortal } from '@xyflow/react'
import { useState } from 'react'

import {
  type BoardGeometry,
  canvasRect,
  RESIZABLE_ZONES,
  type ResizableZone,
  type Zone,
} from '#renderer/geometry/boardLimits.ts'
import { expandRect, type Size } from '#renderer/geometry/rectangles.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { placed } from '../canvas/placed.ts'
import { Zone as ZoneFrame } from '../cards/Zone.tsx'
import { NameAboveLines } from './NameAboveLines.tsx'
import { CanvasResizer, type GeometryPreview, ZoneResizer } from './ZoneResizer.tsx'

const INSET = 4

interface ZoneLayerProps {
  readonly geometry: BoardGeometry
  readonly readOnly: boolean
  /** Where something dragged from the palette would land. */
  readonly dropZone: Zone | undefined
  readonly onZoneResize: (zone: ResizableZone, size: number) => void
  readonly onCanvasResize: (size: Size) => void
}

/** The sheet of a landscape board with its bands, and the seams by which these are sized. */
export function ZoneLayer({
  geometry: stored,
  readOnly,
  dropZone,
  onZoneResize,
  onCanvasResize,
}: ZoneLayerProps) {
  const { t } = useStrings()
  const [preview, setPreview] = useState<GeometryPreview>()
  const geometry = preview ? { ...stored, ...preview } : stored
  const sheet = canvasRect(geometry)
  const resizing = { geometry: stored, onPreview: setPreview }
  const frames = RESIZABLE_ZONES.map((zone) => ({
    zone,
    name: t(`zoneMenu.${zone}`),
    kind: zone === 'externalSystems' ? ('boundary' as const) : ('zone' as const),
    style: placed(expandRect(zoneRect(zone, geometry), -INSET)),
  }))
  return (
    <>
      <ViewportPortal>
        <DropOutline zone={dropZone} geometry={geometry} />
        <div
          className="bk-sheet"
          data-canvas-sheet={[sheet.x, sheet.y, sheet.width, sheet.height].join()}
          style={placed(sheet)}
        />
        {frames.map(({ zone, style, ...frame }) => (
          <div key={zone} className="bk-zone" style={style}>
            <ZoneFrame {...frame} className="bk-zone__frame" />
          </div>
        ))}
        {!readOnly && (
          <>
            {RESIZABLE_ZONES.map((zone) => (
              <ZoneResizer key={zone} {...resizing} zone={zone} drawn={geometry} onResize={onZoneResize} />
            ))}
            <CanvasResizer {...resizing} drawn={geometry} onResize={onCanvasResize} />
          </>
        )}
      </ViewportPortal>
      {frames.map(({ zone, name, kind, style }) => (
        <NameAboveLines key={zone} name={name} data-kind={kind} style={style} />
      ))}
    </>
  )
}

/** It stays where it was when a drag ends, to fade out there. */
function DropOutline({ zone, geometry }: { zone: Zone | undefined; geometry: BoardGeometry }) {
  const [last, setLast] = useState(zone)
  if (zone && zone !== last) setLast(zone)
  const shown = zone ?? last
  return (
    shown && (
      <div
        className="bk-zone-drop"
        data-testid="bk-zone-drop-outline"
        data-zone={shown}
        data-active={zone !== undefined}
        style={placed(expandRect(zoneRect(shown, geometry), -INSET))}
      />
    )
  )
}
