import { type ReactNode, type RefObject, useCallback } from 'react'

import type { PagePicture } from '#renderer/kit/pictures/captureSheet.ts'
import { DEFAULT_PAPER, paperNamed, paperWidth, sheetPaperWidth } from '#renderer/model/sheets/paperSizes.ts'
import { sheetFileName } from '#renderer/model/sheets/sheetFileName.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { posterShot } from '../../poster/paper/posterCopy.ts'
import type { PosterHandle } from '../../poster/posterTypes.ts'
import type { PictureLayout as Layout } from '../dialogs/SheetExportDialog.tsx'
import type { SheetPageInputs } from '../sheetPageInputs.ts'
import { PictureLayout } from './PictureLayout.tsx'
import { usePictureStage } from './usePictureStage.tsx'

/** Some 100 million pixels are as many as browsers draw. */
const EXPORT_PIXELS = 60_000_000

interface SheetPictures {
  /** Of the poster while that is up, else of the names: for the paper of the sheet, or a width that is asked for. */
  capture(size: { readonly maxPixels: number; readonly width?: number }): Promise<PagePicture>
  save(layout: Layout): Promise<void>
  /** To be drawn on the page. */
  readonly stage: ReactNode
}

export function useSheetPicture(
  inputs: Pick<SheetPageInputs, 'savePicture' | 'sheet'>,
  poster: RefObject<PosterHandle | null>,
): SheetPictures {
  const latest = useLatest(inputs)
  const { picture, stage } = usePictureStage(
    ({ width }, onDrawn) => <PictureLayout width={width} onDrawn={onDrawn} />,
    'SheetPage: the page is not on screen',
  )
  const capture = useCallback<SheetPictures['capture']>(
    ({ maxPixels, width }) =>
      poster.current
        ? posterShot(poster.current, paperNamed(DEFAULT_PAPER), maxPixels)
        : picture(maxPixels, { width: width ?? sheetPaperWidth(latest.current.sheet) }),
    [picture, latest, poster],
  )
  return {
    capture,
    async save(layout) {
      const { png } = await picture(EXPORT_PIXELS, {
        width: layout === 'screen' ? undefined : paperWidth(layout),
      })
      const { savePicture, sheet } = latest.current
      await savePicture(`${sheetFileName(sheet.name)}.png`, png, 'sheetExport')
    },
    stage,
  }
}
