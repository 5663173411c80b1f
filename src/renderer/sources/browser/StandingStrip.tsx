import { useCallback, useEffect, useRef, useSyncExternalStore } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'

import type { BrowserOwn } from './browserOwn.ts'
import { Strip } from './Strip.tsx'

/** Another tab holds the database up, or this page has to be loaded again to use it. */
export function StandingStrip({ own: { database } }: { own: BrowserOwn }) {
  const { t } = useStrings()
  const standing = useSyncExternalStore(
    useCallback((listener) => database.onStanding(listener), [database]),
    () => database.standing(),
  )
  if (standing === 'open') return null
  return standing === 'reload' ? (
    <Strip tone="error" text={t('shell.storageReload')} />
  ) : (
    <Strip tone="warning" text={t('shell.storageBlocked')} />
  )
}

export function StillAnswering({ own }: { own: BrowserOwn }) {
  const { t } = useStrings()
  const isSo = useSyncExternalStore(
    useCallback((listener) => own.onStillAnswering(listener), [own]),
    () => own.stillAnswering(),
  )
  return isSo ? <Strip tone="info" text={t('browser.stillAnswering')} /> : null
}

const NEARLY_FULL = 0.8

/** Says once that the storage fills up, and again only when there has been room in between. */
export function NearlyFull({ own, notify }: { own: BrowserOwn; notify: SourceScreenProps['notify'] }) {
  const { t } = useStrings()
  const isTold = useRef(false)
  useEffect(
    () =>
      own.onFullness(({ used, budget }) => {
        const share = budget > 0 ? used / budget : 0
        const isFull = share >= NEARLY_FULL
        if (isFull && !isTold.current) {
          notify(t('shell.storageNearlyFull', { percent: Math.round(share * 100) }), 'warning')
        }
        isTold.current = isFull
      }),
    [own, notify, t],
  )
  return null
}
