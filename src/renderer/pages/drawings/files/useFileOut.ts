import type { SavedDocument } from '#renderer/host/documentGateway.ts'
import { handOver } from '#renderer/host/handOver.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

/** Hands a file of a drawing to the person, and says how that went. */
export function useFileOut() {
  const { t } = useStrings()
  const { diagnostics, documents } = useShell()
  const { notify } = useParts().services.toasts
  return (file: SavedDocument, failed: (cause: unknown) => void) => {
    const note = (outcome: string) =>
      diagnostics.report({ level: 'info', where: 'drawingExport', message: `${file.mediaType} ${outcome}` })
    return handOver(() => documents.save(file), {
      saved(as) {
        note('saved')
        notify(t('shell.drawingExported', { name: file.name, ...as }), 'success')
      },
      cancelled: () => note('cancelled'),
      failed(cause) {
        note('failed')
        failed(cause)
      },
    })
  }
}
