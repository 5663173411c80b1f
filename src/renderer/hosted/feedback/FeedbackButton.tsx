/*
 * Draws the feedback button with its count of unread answers, keeps the board behind it fresh, and
 * ties the desk to the frame's docked panel. The outer component looks for a connected client that
 * has a board; the inner one holds the hooks that need it. A click changes only the desk, and an
 * effect after each render brings the panel in line, or the desk where the panel was what changed.
 */
import './feedback.css'
import { useEffect, useRef } from 'react'

import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { icon, ROUNDED } from '#renderer/kit/icons/icon.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useDrawnOn } from '#renderer/shell/parts/useDrawnOn.ts'
import type { BarButtonProps } from '#renderer/shell/sources/sourceScreens.ts'
import { plural } from '#shared/words/translate.ts'

import type { HostedPage } from '../source/hostedPage.ts'
import type { FeedbackClient } from './feedbackClient.ts'
import type { FeedbackDesk } from './feedbackDesk.ts'

/** How old a board may be while somebody works on, and when they come back to the page. */
const REFRESH_MS = 600_000
const BACK_AFTER_MS = 120_000

const FeedbackIcon = icon(18, <path d="M4 5h16v11H11l-4 4v-4H4zM8 9h8M8 12.5h5" />, ROUNDED)

type FeedbackButtonProps = Pick<BarButtonProps, 'panel' | 'screen'> & { page: HostedPage }

/** Opens feedback, and tells of answers. Without a board there is nothing to open. */
export function FeedbackButton(props: FeedbackButtonProps) {
  const { current, moved } = props.page
  useDrawnOn(moved.add)
  const client = current.connected()?.feedback
  return client?.now() && <DrawnButton {...props} client={client} />
}

const UNREAD = { one: 'hosted.feedback.buttonUnread.one', other: 'hosted.feedback.buttonUnread.other' }

function DrawnButton({
  page: { desk },
  panel,
  screen,
  client,
}: FeedbackButtonProps & { client: FeedbackClient }) {
  const { t } = useStrings()
  useDrawnOn(desk.onChange)
  useEffect(() => desk.seat(), [desk])
  useFresh(client)
  const isOpen = desk.open() !== undefined
  useDockedPanel(panel, desk, isOpen && screen?.page?.page !== 'feedback')
  // The label tells the exact number, while the badge stops at `9+` and is hidden from screen
  // readers.
  const unread = client.now()?.unread ?? 0
  return (
    <span className="hosted-feedback__button">
      <IconButton
        label={unread > 0 ? plural(t, UNREAD, unread) : t('hosted.feedback.button')}
        tip={t('hosted.feedback.tip')}
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        onClick={() => (isOpen ? desk.close() : desk.ask())}
      >
        <FeedbackIcon />
      </IconButton>
      {unread > 0 && (
        <span className="hosted-feedback__unread" aria-hidden>
          {unread > 9 ? '9+' : unread}
        </span>
      )}
    </span>
  )
}

function useFresh(client: FeedbackClient) {
  useEffect(() => {
    const freshen = (age: number) => {
      // Leaving the page fires `visibilitychange` too; the check for `hidden` lets only the return
      // ask.
      if (!document.hidden && Date.now() - client.readAt() > age) void client.ask()
    }
    const back = () => freshen(BACK_AFTER_MS)
    // Looks every two minutes for a board older than ten, so a visible page asks again at an age
    // of ten to about twelve minutes.
    const looking = setInterval(() => freshen(REFRESH_MS), BACK_AFTER_MS)
    document.addEventListener('visibilitychange', back)
    return () => {
      clearInterval(looking)
      document.removeEventListener('visibilitychange', back)
    }
  }, [client])
}

/** The frame's panel and the desk follow each other: whichever the person closes, the other closes too. */
function useDockedPanel(panel: BarButtonProps['panel'], desk: FeedbackDesk, isWanted: boolean) {
  // Whether the panel was open at the last run, which tells a panel that has just changed from a
  // desk that has.
  const wasShown = useRef(false)
  useEffect(() => {
    if (!panel) return
    const before = wasShown.current
    wasShown.current = panel.open
    if (before && !panel.open) desk.close()
    else if (!before && panel.open) {
      // When the desk opened first, the last branch has set the panel, and this run finds the desk
      // open and leaves it alone.
      if (!desk.open()) desk.ask()
    } else if (isWanted !== panel.open) panel.set(isWanted)
  })
}
