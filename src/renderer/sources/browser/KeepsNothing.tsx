/*
 * Warns, from the moment the state says so, that work is kept in memory alone.
 */
import { useCallback, useSyncExternalStore } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'

import type { BrowserOwn } from './browserOwn.ts'
import { Strip } from './Strip.tsx'

export function KeepsNothing({ own }: { own: BrowserOwn }) {
  const { t } = useStrings()
  const isSo = useSyncExternalStore(
    useCallback((listener) => own.onKeepsNothing(listener), [own]),
    () => own.keepsNothing(),
  )
  if (!isSo) return null
  // Needs no subscription of its own: `fell` sets both values before it tells its listeners.
  const text = own.shownFromOlder() ? t('browser.shownFromOlder') : t('browser.notKeeping')
  return <Strip tone="warning" text={text} />
}
