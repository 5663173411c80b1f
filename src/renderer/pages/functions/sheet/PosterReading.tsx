import type { ReactNode } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { SheetPoster } from '../poster/SheetPoster.tsx'
import { EmptySheet } from '../start/EmptySheet.tsx'
import { useSheetParts } from './sheetParts.ts'

interface PosterReadingProps {
  readonly isFull: boolean
  readonly onFull: (full: boolean) => void
  readonly sheetKey: ReactNode
}

/** The sheet as a poster. */
export function PosterReading({ isFull, onFull, sheetKey }: PosterReadingProps) {
  const { t } = useStrings()
  const { author, claims, finder, laidOut, only, posterHandle, reading, selection, sheet } = useSheetParts()
  if (laidOut.areas.length === 0 && !laidOut.journey) {
    return <EmptySheet author={author} claims={author && claims} />
  }
  return (
    <SheetPoster
      ref={posterHandle}
      sheet={sheet}
      laidOut={laidOut}
      reading={reading}
      selectedId={selection.selectedId}
      only={only}
      lit={finder.lit}
      onSelect={selection.select}
      strip={sheetKey}
      dockExtra={
        <Button variant="quiet" size="small" aria-pressed={isFull} onClick={() => onFull(!isFull)}>
          {t(isFull ? 'sheet.poster.back' : 'sheet.poster.fullWindow')}
        </Button>
      }
    />
  )
}
