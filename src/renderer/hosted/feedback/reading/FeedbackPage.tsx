/*
 * Shows the feedback panel as a page whose tab is kept in the address and not in the desk. Turning
 * a tab changes the place, and the new place draws the panel again.
 */
import '../feedback.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { PageHead } from '#renderer/kit/pages/PageHead.tsx'
import { useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'

import type { HostedPage } from '../../source/hostedPage.ts'
import { feedbackTab } from '../feedbackDesk.ts'
import { LazyFeedbackPanel } from '../lazyFeedback.tsx'

/** Feedback with the whole window to itself, and an address. */
export function FeedbackPage({ page, onClose }: { page: HostedPage; onClose: () => void }) {
  const { t } = useStrings()
  // An address without a tab shows 'ours', while a word that is no tab comes out of feedbackTab as
  // 'write'.
  const { tab = 'ours' } = usePlace()
  const choose = useChoose()
  return (
    <PageDialog onClose={onClose} aria-label={t('hosted.feedback.button')}>
      <div className="hosted-feedback__page">
        <PageHead title={t('hosted.feedback.heading')} />
        <LazyFeedbackPanel page={page} tab={feedbackTab(tab)} onTab={(next) => choose({ tab: next })} />
      </div>
    </PageDialog>
  )
}
