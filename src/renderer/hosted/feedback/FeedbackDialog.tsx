/*
 * Shows the feedback panel in a dialog for as long as the desk says feedback is open. Closing and
 * turning tabs go back to the desk, whose change then redraws this.
 */
import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { Hindrance } from '#renderer/kit/dialogs/Hindrance.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useDrawnOn } from '#renderer/shell/parts/useDrawnOn.ts'

import type { HostedPage } from '../source/hostedPage.ts'
import { LazyFeedbackPanel } from './lazyFeedback.tsx'

/** Feedback on a screen without a bar, such as that of a crash. */
export function FeedbackDialog({ page }: { page: HostedPage }) {
  const { t } = useStrings()
  const { current, desk } = page
  useDrawnOn(desk.onChange)
  // A seated button shows the same panel beside the page, so the dialog stays down while one is
  // drawn.
  const isUp = desk.open() !== undefined && !desk.seated() && current.connected() !== undefined
  return (
    <Dialog open={isUp} size="l" steady title={t('hosted.feedback.heading')} onClose={desk.close}>
      <Hindrance />
      <LazyFeedbackPanel page={page} tab={desk.tab()} onTab={desk.turn} />
    </Dialog>
  )
}
