import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

/** Where work is kept, in the words of the source; nothing where it has none. */
export function useWhereSaid(): string | undefined {
  const { t } = useStrings()
  const { sayings, source } = useShell()
  const key = sayings?.whereKey ?? sayings?.describeKey
  return key && t(key, { name: source.name })
}
