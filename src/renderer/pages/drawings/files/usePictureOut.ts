import type { Size } from '#renderer/geometry/rectangles.ts'
import type { SavedDocument } from '#renderer/host/documentGateway.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { handOver } from '#renderer/model/repositories/writeInScope.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import type { DrawingGiven } from '../drawingGiven.ts'
import { useFailures } from '../useFailures.ts'
import { drawingPng } from './drawingPng.ts'
import { fileBase } from './exportedFile.ts'
import { printDrawing } from './printDrawing.ts'
import { storedPicture } from './storedPicture.ts'

/** Hands the stored picture of a drawing to the person, as a file or on paper. */
export function usePictureOut({ view, scope, print }: DrawingGiven, frame: Size | undefined) {
  const { t } = useStrings()
  const { documents, repositories } = useShell()
  const { notify } = useParts().services.toasts
  const failed = useFailures()

  const stored = () => storedPicture(repositories.images, scope, view.drawing?.picture)
  async function fileOf(format: 'png' | 'svg'): Promise<SavedDocument> {
    const svg = await stored()
    const name = `${fileBase(view.name)}.${format}`
    return format === 'svg'
      ? { name, mediaType: 'image/svg+xml', bytes: svg }
      : { name, mediaType: 'image/png', bytes: (await drawingPng(svg, frame)).png }
  }
  return {
    save: (format: 'png' | 'svg') =>
      handOver(async () => documents.save(await fileOf(format)), {
        saved: () =>
          notify(t('shell.drawingExported', { name: `${fileBase(view.name)}.${format}` }), 'success'),
        failed: (cause) => failed('drawingExport', 'drawing.exportFailed', cause),
      }),
    print: async () => {
      try {
        await printDrawing(view.name, await stored(), print)
      } catch (cause) {
        failed('drawingPrint', 'shell.drawingPrintFailed', cause)
      }
    },
  }
}
