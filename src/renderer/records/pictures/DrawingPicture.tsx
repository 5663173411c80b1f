import './drawingPicture.css'
import { useTheme } from '@mui/material/styles'
import { type CSSProperties, useMemo } from 'react'

import type { Rect } from '#renderer/geometry/rectangles.ts'
import { Tooltip } from '#renderer/kit/buttons/Tooltip.tsx'
import { coloursOf } from '#renderer/kit/theme/tokenVariables.ts'
import { pictureFrame } from '#renderer/model/drawings/drawingBounds.ts'
import type { DrawingLink } from '#renderer/model/kinds/diagram.ts'

import { areaOnPicture } from './areaOnPicture.ts'
import type { ContentPicture } from './useContentPicture.ts'

interface DrawingPictureProps {
  shown: ContentPicture
  xml: string
  links: readonly DrawingLink[]
  alt: string
  /** Names the press over a shape of this element. */
  label: (elementId: string) => string
  onOpen?: ((elementId: string) => void) | undefined
  /** As wide as its column, also where the drawing is smaller. */
  fill?: boolean
  /** Shows where the presses are. */
  markAll?: boolean
  chosen?: string | undefined
  stateOf?: (link: DrawingLink) => string | undefined
}

/** The picture of a drawing, with a press over each shape that stands for an element. */
export function DrawingPicture({
  shown: { url, frame: picture, adapts },
  xml,
  links,
  alt,
  label,
  onOpen,
  fill = false,
  markAll = false,
  chosen,
  stateOf,
}: DrawingPictureProps) {
  const colorScheme = useTheme().palette.mode
  const frame = useMemo(() => pictureFrame(xml, picture), [xml, picture])
  const form = frame && {
    aspectRatio: `${frame.width} / ${frame.height}`,
    maxWidth: fill ? undefined : frame.width,
  }
  // Most are drawn in black, which on a dark ground nobody sees.
  const paper = adapts ? undefined : { '--drawing-paper': coloursOf('light').page }
  return (
    <div className="rec-drawing" style={{ ...form, ...paper } as CSSProperties}>
      <img src={url} alt={alt} style={{ colorScheme, height: frame && '100%' }} />
      {frame &&
        links.map((link) => {
          const place = areaOnPicture(link.area, frame)
          const { shapeId, elementId } = link
          return (
            place && (
              <Tooltip key={shapeId} title={label(elementId)} placement="top" names>
                <button
                  type="button"
                  style={inPercent(place)}
                  data-element={elementId}
                  data-marked={markAll || undefined}
                  data-chosen={elementId === chosen || undefined}
                  data-state={stateOf?.(link)}
                  onClick={() => onOpen?.(elementId)}
                />
              </Tooltip>
            )
          )
        })}
    </div>
  )
}

function inPercent({ x, y, width, height }: Rect): CSSProperties {
  const [left, top, wide, high] = [x, y, width, height].map((share) => `${share * 100}%`)
  return { left, top, width: wide, height: high }
}
