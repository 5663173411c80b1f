import { type ReactNode, type RefObject, useCallback, useRef, useState } from 'react'

import { captureSheet, type PagePicture } from '#renderer/kit/pictures/captureSheet.ts'
import { DEFAULT_PAPER, paperNamed, paperWidth, sheetPaperWidth } from '#renderer/model/sheets/paperSizes.ts'
import { sheetFileName } from '#renderer/model/sheets/sheetFileName.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { posterShot } from '../../poster/paper/posterCopy.ts'
import type { PosterHandle } from '../../poster/posterTypes.ts'
import type { PictureLayout as Layout } from '../dialogs/SheetExportDialog.tsx'
import type { SheetPageInputs } from '../sheetPageInputs.ts'
import { PictureLayout } from './PictureLayout.tsx'

/** Some 100 million pixels are as many as browsers draw. */
const EXPORT_PIXELS = 60_000_000

interface Asked {
  readonly width: number | undefined
  readonly drawn: () => void
}

interface SheetPictures {
  /** Of the poster while that is up, else of the names, for the paper of the sheet or a width that is asked for. */
  capture(size: { readonly maxPixels: number; readonly width?: number }): Promise<PagePicture>
  save(layout: Layout): Promise<void>
  /** To be drawn on the page. */
  readonly stage: ReactNode
}

/** Pictures the names of a sheet on a copy out of sight, so that nobody's work is touched. */
export function useSheetPicture(
  inputs: Pick<SheetPageInputs, 'savePicture' | 'sheet'>,
  poster: RefObject<PosterHandle | null>,
): SheetPictures {
  const [asked, ask] = useState<Asked>()
  const stage = useRef<HTMLDivElement>(null)
  const latest = useLatest(inputs)

  const picture = useCallback((maxPixels: number, width: number | undefined) => {
    const page = stage.current
    if (!page) throw new Error('SheetPage: the page is not on screen')
    return captureSheet(page, {
      maxPixels,
      background: getComputedStyle(page).getPropertyValue('--ground'),
      async prepare() {
        await new Promise<void>((drawn) => ask({ width, drawn }))
        return () => ask(undefined)
      },
    })
  }, [])
  const capture = useCallback<SheetPictures['capture']>(
    ({ maxPixels, width }) =>
      poster.current
        ? posterShot(poster.current, paperNamed(DEFAULT_PAPER), maxPixels)
        : picture(maxPixels, width ?? sheetPaperWidth(latest.current.sheet)),
    [picture, latest, poster],
  )
  return {
    capture,
    async save(layout) {
      const { png } = await picture(EXPORT_PIXELS, layout === 'screen' ? undefined : paperWidth(layout))
      const { savePicture, sheet } = latest.current
      await savePicture(`${sheetFileName(sheet.name)}.png`, png, 'sheetExport')
    },
    stage: (
      <div className="sheet-picture" aria-hidden inert>
        <div ref={stage} style={{ width: asked?.width }}>
          {asked && <PictureLayout width={asked.width} onDrawn={asked.drawn} />}
        </div>
      </div>
    ),
  }
}
