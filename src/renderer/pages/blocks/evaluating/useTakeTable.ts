import { handOver } from '#renderer/host/handOver.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { comparisonFileName, comparisonTable } from '#renderer/model/evaluations/comparisonTable.ts'
import type { Comparison } from '#renderer/model/evaluations/readComparison.ts'
import { asTabbed } from '#renderer/model/tables/asTabbed.ts'
import { csvLines } from '#renderer/model/tables/csvCell.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

/** Takes a comparison to a spreadsheet, by the clipboard or as a file. */
export function useTakeTable() {
  const { t } = useStrings()
  const { documents, hostControls } = useShell()
  const { notify } = useParts().services.toasts
  return {
    copy: (reading: Comparison) =>
      handOver(() => hostControls.copyText(asTabbed(comparisonTable(reading, t))), {
        saved: () => notify(t('blocks.tableCopied'), 'success'),
        failed: () => notify(t('blocks.tableCopyFailed'), 'error'),
      }),
    save(reading: Comparison, block: string, scope: string) {
      const name = comparisonFileName(block, scope)
      const text = csvLines(comparisonTable(reading, t))
      return handOver(() => documents.save({ name, mediaType: 'text/csv', text }), {
        saved: (as) => notify(t('blocks.csvSaved', { name, ...as }), 'success'),
        failed: (cause) =>
          notify(
            t('blocks.csvSaveFailed', { message: cause instanceof Error ? cause.message : String(cause) }),
            'error',
          ),
      })
    },
  }
}
