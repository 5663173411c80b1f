/*
 * Shows the feedback panel in the side panel of the shell, with a button that moves it to a page
 * of its own. The tab lives in the desk, so it outlasts this component.
 */
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { FullscreenIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { useDrawnOn } from '#renderer/shell/parts/useDrawnOn.ts'
import type { SlotProps } from '#renderer/shell/sources/sourceScreens.ts'

import type { HostedPage } from '../source/hostedPage.ts'
import { LazyFeedbackPanel } from './lazyFeedback.tsx'

/** Feedback beside the page that it is about. */
export function FeedbackDock({
  page,
  open,
  closePanel,
}: Pick<SlotProps, 'closePanel' | 'open'> & { page: HostedPage }) {
  const { t } = useStrings()
  const { desk } = page
  useDrawnOn(desk.onChange)
  return (
    <Panel
      wide
      kind={t('hosted.feedback.button')}
      name={t('hosted.feedback.heading')}
      onClose={() => {
        // The desk remembers being open apart from the panel. Without this the dialog could come
        // up once no button is seated.
        desk.close()
        closePanel()
      }}
      actions={
        <IconButton
          size="small"
          data-guide="feedback.fullPage"
          label={t('hosted.feedback.fullPage')}
          onClick={() => {
            // Closing clears only what feedback was opened for, so desk.tab() on the next line
            // still names the tab shown here.
            desk.close()
            open({ scope: '', page: 'feedback', tab: desk.tab() }, { by: 'provider' })
          }}
        >
          <FullscreenIcon size={16} />
        </IconButton>
      }
    >
      <LazyFeedbackPanel page={page} tab={desk.tab()} onTab={desk.turn} />
    </Panel>
  )
}
