import './figure.css'
import { type ComponentType, useRef, useState } from 'react'

import type { Translate } from '#shared/words/interpolate.ts'

import { EnlargedPicture } from './EnlargedPicture.tsx'
import { usePictureMeasures } from './usePictureMeasures.ts'

/** The line around a picture, on both sides. */
const BORDERS = 2
const LEAST_SHRINK = 0.1

interface HelpFigureProps {
  Picture: ComponentType
  caption: string
  t: Translate
  /** The width at which the picture is laid out, so that its words wrap the same in every column. */
  width: number
  /** The width of the column it stands in, which its cut is to fit. */
  column?: number
  /** It stands beside words. */
  small?: boolean
}

/** A drawing of the screen, cut to what the text is about. A press shows all of it. */
export function HelpFigure({ Picture, caption, t, width, column, small }: HelpFigureProps) {
  const figure = useRef<HTMLElement>(null)
  const picture = useRef<HTMLDivElement>(null)
  const [isOpen, setOpen] = useState(false)
  const most = column === undefined ? undefined : column - BORDERS
  const { cut, height, room } = usePictureMeasures({ picture, column: figure, most, t, Picture })

  const drawn = cut ?? (height > 0 ? { x: 0, y: 0, width, height } : undefined)
  const isWide = drawn !== undefined && room > 0 && drawn.width + BORDERS > room
  const shrink = isWide ? Math.max(LEAST_SHRINK, (room - BORDERS) / drawn.width) : 1
  const shown = cut ?? (isWide ? drawn : undefined)
  const enlarge = t('help.enlarge')
  return (
    <figure ref={figure} className="help-figure" data-small={small}>
      <div
        className="help-figure__frame"
        style={shown && { width: shown.width * shrink, height: shown.height * shrink }}
      >
        <div
          ref={picture}
          className="help-picture"
          aria-hidden
          inert
          style={{
            width,
            ...(shown && { transform: `scale(${shrink}) translate(${-shown.x}px, ${-shown.y}px)` }),
          }}
        >
          <Picture />
        </div>
        <button
          type="button"
          aria-label={`${enlarge}: ${caption}`}
          title={enlarge}
          onClick={() => setOpen(true)}
        />
      </div>
      <figcaption>{caption}</figcaption>
      {isOpen && (
        <EnlargedPicture
          Picture={Picture}
          caption={caption}
          t={t}
          width={width}
          onClose={() => setOpen(false)}
        />
      )}
    </figure>
  )
}
