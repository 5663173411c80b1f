import { type ReactNode, type RefObject, useCallback } from 'react'

import type { PagePicture } from '#renderer/kit/pictures/captureSheet.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { DEFAULT_PAPER, paperNamed, paperWidth, sheetPaperWidth } from '#renderer/model/sheets/paperSizes.ts'
import { sheetFileName } from '#renderer/model/sheets/sheetFileName.ts'
import { usePictureFiles } from '#renderer/records/pictures/pictureFiles.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { posterShot } from '../../poster/paper/posterCopy.ts'
import type { PosterHandle } from '../../poster/posterTypes.ts'
import type { PictureLayout as Layout } from '../dialogs/SheetExportDialog.tsx'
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

export function useSheetPicture(sheet: StoredDiagram, poster: RefObject<PosterHandle | null>): SheetPictures {
  const { savePicture } = usePictureFiles()
  const latest = useLatest(sheet)
  const { picture, stage } = usePictureStage(
    ({ width }, onDrawn) => <PictureLayout width={width} onDrawn={onDrawn} />,
    'SheetPage: the page is not on screen',
  )
  const capture = useCallback<SheetPictures['capture']>(
    ({ maxPixels, width }) =>
      poster.current
        ? posterShot(poster.current, paperNamed(DEFAULT_PAPER), maxPixels)
        : picture(maxPixels, { width: width ?? sheetPaperWidth(latest.current) }),
    [picture, latest, poster],
  )
  return {
    capture,
    async save(layout) {
      const { png } = await picture(EXPORT_PIXELS, {
        width: layout === 'screen' ? undefined : paperWidth(layout),
      })
      await savePicture(`${sheetFileName(latest.current.name)}.png`, png, 'sheetExport')
    },
    stage,
  }
}
