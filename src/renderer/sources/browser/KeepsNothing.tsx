import { useCallback, useSyncExternalStore } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Band } from '#renderer/kit/pages/Band.tsx'

import type { BrowserOwn } from './browserOwn.ts'

export function KeepsNothing({ own }: { own: BrowserOwn }) {
  const { t } = useStrings()
  const isSo = useSyncExternalStore(
    useCallback((listener) => own.onKeepsNothing(listener), [own]),
    () => own.keepsNothing(),
  )
  if (!isSo) return null
  return (
    <Band
      tone="finding"
      title={own.shownFromOlder() ? t('browser.shownFromOlder') : t('browser.notKeeping')}
    />
  )
}
