import './posterWork.css'
import { type ReactNode, useMemo, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { useSheetParts } from '../sheet/sheetParts.ts'
import { EmptySheet } from '../start/EmptySheet.tsx'
import { DesignBar } from './items/DesignBar.tsx'
import { KeyPress } from './KeyPress.tsx'
import type { PickKind } from './posterTypes.ts'
import { SheetPoster } from './SheetPoster.tsx'
import { PickAtTile } from './tray/PickAtTile.tsx'
import { type LitApplication, PosterTray } from './tray/PosterTray.tsx'
import { usePosterDesign } from './usePosterDesign.ts'

interface PosterWorkProps {
  readonly isFull: boolean
  readonly onFull: (full: boolean) => void
  readonly sheetKey: ReactNode
}

/** The sheet as a poster, with what it is designed by. */
export function PosterWork({ isFull, onFull, sheetKey }: PosterWorkProps) {
  const { t } = useStrings()
  const { author, claims, finder, laidOut, only, posterHandle, reading, selection, sheet } = useSheetParts()
  const [lit, light] = useState<LitApplication>()
  const [pickingAt, pickAt] = useState<{ readonly kind: PickKind; readonly tile: HTMLElement }>()
  const design = usePosterDesign({
    onPressed: () => light(undefined),
    pickAt: (kind, tile) => pickAt({ kind, tile }),
  })
  const found = finder.lit
  const shown = useMemo(
    () => (found || lit ? new Set([...(found ?? []), ...(lit?.tiles ?? [])]) : undefined),
    [found, lit],
  )
  if (laidOut.areas.length === 0 && !laidOut.journey) {
    return <EmptySheet author={author} claims={author && claims} />
  }
  return (
    <div className="poster-work">
      {design && <PosterTray lit={lit} onLight={light} />}
      <SheetPoster
        ref={posterHandle}
        sheet={sheet}
        laidOut={laidOut}
        reading={reading}
        design={design}
        selectedId={selection.selectedId}
        picked={design && selection.picked}
        only={only}
        lit={shown}
        onSelect={selection.select}
        strip={
          design ? (
            <>
              <DesignBar />
              <KeyPress>{sheetKey}</KeyPress>
            </>
          ) : (
            sheetKey
          )
        }
        dockExtra={
          <Button variant="quiet" size="small" aria-pressed={isFull} onClick={() => onFull(!isFull)}>
            {t(isFull ? 'sheet.poster.back' : 'sheet.poster.fullWindow')}
          </Button>
        }
      />
      {design && pickingAt && <PickAtTile {...pickingAt} onClose={() => pickAt(undefined)} />}
    </div>
  )
}
