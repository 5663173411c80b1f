import { type CSSProperties, use, useEffect, useState, useSyncExternalStore } from 'react'

import { KeyStrip } from '#renderer/kit/keyStrip/KeyStrip.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { AspectColumn } from '#renderer/model/kinds/diagram.ts'
import type { ColourBand } from '#renderer/model/technology/colourBands.ts'

import type { FocusState } from '../focus/focusOf.ts'
import { BoardFocusContext } from '../focus/useBoardFocus.ts'
import { overlayMark } from '../viewSettings/overlayColours.ts'
import { overlayBandLabel, overlayTitle } from '../viewSettings/overlayWords.ts'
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
        // Cards carry the number of each.
        all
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
  const [held, hold] = useState<{ readonly key: string; readonly state: FocusState }>()
  // A card under the pointer takes the focus over.
  const inFocus = useSyncExternalStore(focus.subscribe, focus.get)

  const state = held?.state
  useEffect(
    () => () => {
      if (state && focus.get() === state) focus.set(null)
    },
    [focus, state],
  )

  return {
    pressed: state && state === inFocus ? held.key : undefined,
    press(key?: string) {
      const band = bands.find((each) => each.key === key)
      const next = band && {
        key: band.key,
        state: { nodes: new Set(band.memberIds), lines: new Set<string>() },
      }
      hold(next)
      focus.set(next?.state ?? null)
    },
  }
}

function BandTag({ band }: { band: ColourBand }) {
  const { ink, on, index } = overlayMark(band)
  const colours = { '--bk-lens-ink': ink, '--bk-lens-on': on }
  return (
    <span className="bk-lens-tag" style={colours as CSSProperties}>
      {index}
    </span>
  )
}
