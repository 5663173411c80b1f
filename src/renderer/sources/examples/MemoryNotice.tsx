import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'

import { Strip } from '../browser/Strip.tsx'

/** Says that work is gone with the page, for as long as it is kept in memory alone. */
export function MemoryNotice({ current }: Pick<SourceScreenProps, 'current'>) {
  const { t } = useStrings()
  return current ? <Strip tone="warning" text={t('browser.notKeeping')} /> : null
}
