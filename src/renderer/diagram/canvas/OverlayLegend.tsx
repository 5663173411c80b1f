import { useTheme } from '@mui/material/styles'
import { type CSSProperties, use, useEffect, useRef, useState } from 'react'

import { KeyStrip } from '#renderer/kit/keyStrip/KeyStrip.tsx'
import { OTHER_VALUE } from '#renderer/kit/keyStrip/keyValues.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { AspectColumn } from '#renderer/model/boards/diagram.ts'
import type { ColourBand } from '#renderer/model/technology/colourBands.ts'

import { overlayBandLabel, overlayTitle } from '../colours/overlayWords.ts'
import type { FocusState } from '../focus/focusOf.ts'
import { BoardFocusContext } from '../focus/useBoardFocus.ts'
import { overlayIndex, overlayInk } from '../viewSettings/overlayColours.ts'
import { KeyPanel } from './KeyPanel.tsx'

interface OverlayLegendProps {
  readonly colourBy: string
  readonly bands: readonly ColourBand[]
  readonly aspectColumns: readonly AspectColumn[]
  readonly onClose: () => void
  readonly onKeep?: (() => void) | undefined
}

/** What the colours of a board mean; a press on one brings its cards forward. */
export function OverlayLegend({ colourBy, bands, aspectColumns, onClose, onKeep }: OverlayLegendProps) {
  const { t } = useStrings()
  const { pressed, press } = useBandFocus(bands)
  return (
    <KeyPanel>
      <KeyStrip
        foldable
        testId="overlay-legend"
        title={t('overlay.legendTitle', { what: overlayTitle(colourBy, aspectColumns, t, bands) })}
        values={bands.map((band) => ({
          id: band.key,
          label: overlayBandLabel(band, t),
          count: band.memberIds.length,
          ...(!band.faded && { shown: <BandTag band={band} /> }),
        }))}
        pressed={pressed}
        onPress={press}
        note={bands.length === 0 ? t('overlay.noCards') : undefined}
        onKeep={onKeep}
        onClose={{ label: t('overlay.off'), press: onClose }}
      />
    </KeyPanel>
  )
}

function useBandFocus(bands: readonly ColourBand[]) {
  const focus = use(BoardFocusContext)
  const [pressed, setPressed] = useState<string>()
  const held = useRef<FocusState>(undefined)

  useEffect(
    () => () => {
      if (held.current && focus.get() === held.current) focus.set(null)
    },
    [focus],
  )

  return {
    pressed,
    press(key?: string) {
      if (key === OTHER_VALUE) return
      const band = bands.find((each) => each.key === key)
      held.current = band && { nodes: new Set(band.memberIds), lines: new Set() }
      setPressed(band?.key)
      focus.set(held.current ?? null)
    },
  }
}

function BandTag({ band }: { band: ColourBand }) {
  const theme = useTheme()
  const ink = overlayInk(theme, band)
  const colours = { '--bk-lens-ink': ink, '--bk-lens-on': theme.palette.getContrastText(ink) }
  return (
    <span className="bk-lens-tag" style={colours as CSSProperties}>
      {overlayIndex(band)}
    </span>
  )
}
