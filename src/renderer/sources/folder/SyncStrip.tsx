import { useEffect, useEffectEvent, useRef } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { SyncOutcome } from '#renderer/storage/folder/opening/folderOpening.ts'

import { Strip } from '../browser/Strip.tsx'
import { syncReason, syncRefusal } from './syncWords.ts'
import { type SyncProps, useSyncResolve } from './useSyncResolve.ts'

/** Tells how each sync went, and stays while the folder and its remote have parted. */
export function SyncStrip(props: SyncProps) {
  const { t } = useStrings()
  const { isParted, isWorking, resolve } = useSyncResolve(props)
  useSyncNotices(props)
  if (!isParted) return null

  return (
    <div data-testid="sync-notice">
      <Strip
        tone="warning"
        text={t('sync.diverged')}
        action={
          <>
            <Button size="small" working={isWorking} onClick={() => resolve('theirs')}>
              {t('sync.takeTheirs')}
            </Button>
            <Button size="small" working={isWorking} onClick={() => resolve('ours')}>
              {t('sync.keepOurs')}
            </Button>
          </>
        }
      />
    </div>
  )
}

function useSyncNotices({ own, notify }: Pick<SyncProps, 'notify' | 'own'>) {
  const { t } = useStrings()
  const isPullTold = useRef(false)
  const tellPull = useEffectEvent(() => {
    const refusal = syncRefusal(own.pulled)
    if (isPullTold.current || !refusal) return
    isPullTold.current = true
    notify(t('sync.pullRefused', { reason: syncReason(refusal, t) }), 'warning')
  })
  const tellPush = useEffectEvent((outcome: SyncOutcome) => {
    const refusal = syncRefusal(outcome)
    if (outcome === 'done') notify(t('sync.pushed'), 'success')
    if (refusal) notify(t('sync.pushRefused', { reason: syncReason(refusal, t) }), 'warning')
  })
  useEffect(() => tellPull(), [])
  useEffect(() => own.onPushed((outcome) => tellPush(outcome)), [own])
}
