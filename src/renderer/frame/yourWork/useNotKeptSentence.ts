import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { notKeptSentence } from '#renderer/shell/notices/useKeepNotice.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

/** Answers how the open source says that it did not keep something. */
export function useNotKeptSentence(): (cause?: unknown) => string {
  const { t } = useStrings()
  const { sayings, sourceFailure } = useShell()
  return (cause) => sourceFailure?.(cause) ?? notKeptSentence(t, sayings?.keepFailedKey, cause)
}
