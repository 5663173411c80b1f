import '../feedback.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { PageHead } from '#renderer/kit/pages/PageHead.tsx'
import { useChoose, useFrameStore, usePlace } from '#renderer/shell/frame/usePlace.ts'

import type { HostedPage } from '../../source/hostedPage.ts'
import { type FeedbackTab, feedbackTab } from '../feedbackDesk.ts'
import { LazyFeedbackPanel } from '../lazyFeedback.tsx'

/** Feedback with the whole window to itself, and an address. */
export function FeedbackPage({ page, onClose }: { page: HostedPage; onClose: () => void }) {
  const { t } = useStrings()
  const { tab = 'ours' } = usePlace()
  const frame = useFrameStore()
  const choose = useChoose()
  function turn(next: FeedbackTab) {
    // The answer to what somebody sent may come when they are elsewhere.
    if (frame.get().place.page === 'feedback') choose({ tab: next })
  }
  return (
    <PageDialog onClose={onClose} aria-label={t('hosted.feedback.button')}>
      <div className="hosted-feedback__page">
        <PageHead title={t('hosted.feedback.heading')} />
        <LazyFeedbackPanel page={page} tab={feedbackTab(tab)} onTab={turn} />
      </div>
    </PageDialog>
  )
}
