import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { PrintPaper } from '#renderer/model/sheets/paperSizes.ts'
import { sheetFileName } from '#renderer/model/sheets/sheetFileName.ts'
import type { usePictureFiles } from '#renderer/records/pictures/pictureFiles.ts'

import type { PosterHandle } from '../posterTypes.ts'
import { posterCopy, type PosterDress, posterShot } from './posterCopy.ts'

const EXPORT_PIXELS = 60_000_000

interface PaperChoices {
  readonly paper: PrintPaper
  readonly file: 'pdf' | 'png'
  readonly dress: PosterDress
}

interface Given extends ReturnType<typeof usePictureFiles> {
  readonly sheet: StoredDiagram
}

/** Saves the poster as a file for a printer, or as a picture of the same page. */
export async function savePoster(
  { printDocument, savePicture, sheet }: Given,
  handle: PosterHandle | null,
  { paper, file, dress }: PaperChoices,
): Promise<void> {
  const name = `${sheetFileName(sheet.name)}.${file}`
  if (file === 'png') {
    const { png } = await posterShot(handle, paper, EXPORT_PIXELS, dress)
    await savePicture(name, png, 'posterExport')
    return
  }
  const copied = posterCopy(handle, paper, dress)
  try {
    await document.fonts.ready
    const { widthMm, heightMm } = paper
    await printDocument({ name, widthMm, heightMm }, 'posterExport')
  } finally {
    copied.release()
  }
}
