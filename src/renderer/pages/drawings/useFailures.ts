import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'

/** Tells the person once, and the log, that a drawing did not leave the app. */
export function useFailures() {
  const { t } = useStrings()
  const { diagnostics } = useShell()
  const { notify } = useParts().services.toasts
  return (where: 'drawingExport' | 'drawingPrint', message: string, cause?: unknown) => {
    diagnostics.report({ level: 'error', where, message, ...(cause !== undefined && { cause }) })
    notify(t(message, { message: reasonIn(cause, t) }), 'error')
  }
}
