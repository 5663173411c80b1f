import type { Size } from '#renderer/geometry/rectangles.ts'
import type { SavedDocument } from '#renderer/host/documentGateway.ts'
import { harmlessSvgFile } from '#renderer/records/pictures/harmlessSvg.ts'
import { usePictureFiles } from '#renderer/records/pictures/pictureFiles.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import type { DrawingGiven } from '../drawingGiven.ts'
import { useFailures } from '../useFailures.ts'
import { drawingPng } from './drawingPng.ts'
import { fileBase } from './exportedFile.ts'
import { printDrawing } from './printDrawing.ts'
import { storedPicture } from './storedPicture.ts'
import { useFileOut } from './useFileOut.ts'

/** Hands the stored picture of a drawing to the person, as a file or on paper. */
export function usePictureOut({ view, scope }: DrawingGiven, frame: Size | undefined) {
  const { repositories } = useShell()
  const { printDocument } = usePictureFiles()
  const failed = useFailures()
  const handOut = useFileOut()

  const stored = () => storedPicture(repositories.images, scope, view.drawing?.picture)
  async function fileOf(format: 'png' | 'svg'): Promise<SavedDocument> {
    const svg = await stored()
    const name = `${fileBase(view.name)}.${format}`
    return format === 'svg'
      ? { name, mediaType: 'image/svg+xml', text: harmlessSvgFile(new TextDecoder().decode(svg)) }
      : { name, mediaType: 'image/png', bytes: (await drawingPng(svg, frame)).png }
  }
  return {
    async save(format: 'png' | 'svg') {
      const notSaved = (cause: unknown) => failed('drawingExport', 'drawing.exportFailed', cause)
      try {
        await handOut(await fileOf(format), notSaved)
      } catch (cause) {
        notSaved(cause)
      }
    },
    print: async () => {
      try {
        await printDrawing(view.name, await stored(), printDocument)
      } catch (cause) {
        failed('drawingPrint', 'shell.drawingPrintFailed', cause)
      }
    },
  }
}
