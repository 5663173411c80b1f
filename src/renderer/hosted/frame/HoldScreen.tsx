import { useEffect, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { useUnwritten } from '#renderer/shell/notKept/useUnwritten.ts'

import { ReportButton } from '../feedback/ReportButton.tsx'
import type { QueueRecord } from '../pending/queueRecord.ts'
import type { HostedInside } from '../source/hostedInside.ts'
import type { HostedPage } from '../source/hostedPage.ts'
import { useReaching } from '../status/useReaching.ts'

const GUIDE = 'hosted.hold'

/** Stands in place of the work while none of it can be shown: nobody is signed in, or the server has not answered. */
export function HoldScreen({ page }: { page: HostedPage }) {
  const { t } = useStrings()
  const inside = page.current.connected()
  useReaching(inside)
  const whereWorkIs = useWhereWorkIs(inside)
  if (!inside) return null

  const { name, reaching, signedIn } = inside
  const standing = signedIn?.standing()
  if (standing?.asked && !standing.who) {
    return (
      <PageState
        state="held"
        dataGuide={GUIDE}
        title={t('hosted.hold.signedOut')}
        body={whereWorkIs}
        actions={
          <>
            <Button variant="primary" onClick={page.signIn}>
              {t('hosted.signIn')}
            </Button>
            {page.switchServer && <Button onClick={page.switchServer}>{t('hosted.switch')}</Button>}
          </>
        }
      />
    )
  }
  if (reaching?.firstRead() === 'failed') {
    return (
      <PageState
        state="offline"
        dataGuide={GUIDE}
        where={name}
        retryIn={secondsUntil(reaching.nextTry())}
        onRetry={reaching.tryNow}
        actions={
          <ReportButton
            onReport={page.reporting()}
            problem={{ where: GUIDE, key: GUIDE, message: `no answer from ${name}` }}
          />
        }
      />
    )
  }
  return <PageState state="held" dataGuide={GUIDE} title={t('hosted.hold.reading')} address={name} />
}

/** Says nothing before it is known. A page that opened with nobody signed in has no work of its own. */
function useWhereWorkIs({ work, workOfOthers }: Partial<HostedInside> = {}): string | undefined {
  const { t } = useStrings()
  const isOwed = useUnwritten() !== undefined
  const [kept, setKept] = useState<QueueRecord>()
  useEffect(() => void workOfOthers?.().then(setKept), [workOfOthers])
  if (!work || !kept) return undefined
  if (isOwed || work.pending().length + kept.pending.length > 0) return t('hosted.hold.safeWaiting')
  return t(
    work.unresolved().length + kept.resolutions.length > 0 ? 'hosted.hold.safeToSettle' : 'hosted.hold.safe',
  )
}

/** Whole seconds, and none once it is due. */
export const secondsUntil = (moment: number | undefined): number | undefined =>
  moment === undefined ? undefined : Math.max(0, Math.ceil((moment - Date.now()) / 1000))
