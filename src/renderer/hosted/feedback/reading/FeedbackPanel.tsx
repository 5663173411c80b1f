/*
 * Draws the tabs of feedback and what belongs under the one shown. The client of the current
 * connection gives the board, the desk gives what is open and how it is read, and changes of
 * either the page or the desk draw it again. Effects read the board on arrival and mark answers
 * read once they are on view. The lists get the board and the acts through a context, and a failed
 * act is told above them.
 */
import '../feedback.css'
import { useEffect, useId, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { TabPanel, Tabs } from '#renderer/kit/tabs/Tabs.tsx'
import { useDrawnOn } from '#renderer/shell/parts/useDrawnOn.ts'

import type { HostedPage } from '../../source/hostedPage.ts'
import type { FeedbackClient } from '../feedbackClient.ts'
import { FEEDBACK_TABS, type FeedbackTab } from '../feedbackDesk.ts'
import { WriteItem } from '../writing/WriteItem.tsx'
import { MakersBoard } from './MakersBoard.tsx'
import { type OpenFeedback, OpenFeedbackContext } from './openFeedback.ts'
import { OurItems } from './OurItems.tsx'

export interface FeedbackPanelProps {
  page: HostedPage
  tab: FeedbackTab
  onTab: (tab: FeedbackTab) => void
}

const TAB_KEYS: Readonly<Record<FeedbackTab, string>> = {
  write: 'hosted.feedback.tab.write',
  ours: 'hosted.feedback.tab.ours',
  brackwyn: 'hosted.feedback.tab.brackwyn',
}

/** Why there is no feedback here at all. */
const NO_FEEDBACK: Readonly<Partial<Record<ReturnType<FeedbackClient['state']>, string>>> = {
  absent: 'hosted.feedback.absent',
  nobody: 'hosted.feedback.new.nobody',
  noRole: 'hosted.feedback.noRole',
}

/** Writing feedback, what others wrote, and what the makers of the app are asked for. */
export function FeedbackPanel({ page, tab: asked, onTab }: FeedbackPanelProps) {
  const { t } = useStrings()
  const id = useId()
  const { current, desk } = page
  const client = current.connected()?.feedback
  useDrawnOn(page.moved.add)
  useDrawnOn(desk.onChange)
  const [failed, fail] = useState<string>()
  const board = client?.now()
  // Not always the tab asked for: once something sent was taken, 'write' comes out as 'ours', so
  // that the person sees it among their own.
  const tab = desk.tab(asked)
  // read() sets the count to 0 at once, which turns this false and keeps the effect below from
  // running again until a board brings new answers.
  const isReadingAnswers = tab === 'ours' && desk.reading().whose === 'mine' && (board?.unread ?? 0) > 0
  // Runs again when the connection brings another client, whose board has not been read yet.
  useEffect(() => void client?.ask(), [client])
  // The function is handed over as the cleanup: nothing happens on arrival, and leaving the panel
  // forgets the answer. One still under way is kept by the desk.
  useEffect(() => desk.forgetAnswer, [desk])
  useEffect(() => {
    if (isReadingAnswers) void client?.read()
  }, [client, isReadingAnswers])

  function turn(next: FeedbackTab) {
    fail(undefined)
    // Must come before onTab. While a taken answer is remembered, the desk turns 'write' into
    // 'ours', and the person could not get back to the form.
    if (next !== 'ours') desk.forgetAnswer()
    onTab(next)
  }
  const acts: Pick<OpenFeedback, 'share' | 'vote'> = {
    async vote(target, on) {
      fail(undefined)
      // The client takes a lost vote back off the board by itself, so only the message is left to
      // do here.
      if (!(await client?.vote(target, on))) fail('hosted.feedback.voteFailed')
    },
    async share(item, on, details) {
      fail(undefined)
      const refused = await client?.share(item, on, details)
      if (refused === undefined) return
      // A server that takes no shares gets words of its own, and the board tells whether sharing
      // is off altogether; any other reason reads as a plain failure.
      const isClosed = refused === 'feedback.sharingClosed'
      const closed =
        board?.sharing === 'off' ? 'hosted.feedback.sharingOff' : 'hosted.feedback.new.shareClosed'
      fail(isClosed ? closed : 'hosted.feedback.mine.shareFailed')
    },
  }

  function shown() {
    // Asked before the tab, so these states hide the form too. 'unknown' and 'failed' have no
    // entry: one can write while the board is loading or could not be read.
    const without = client ? NO_FEEDBACK[client.state()] : 'hosted.feedback.absent'
    if (!client || without) return <p>{t(without ?? 'hosted.feedback.absent')}</p>
    // The time of the problem is the key, so a report about another problem starts a new form and
    // does not inherit the state of the last one.
    if (tab === 'write') return <WriteItem key={desk.open()?.problem?.at} page={page} client={client} />
    // A failed reading leaves an earlier board in place, so this shows only where none was ever
    // held for this person.
    if (!board) return <NoBoard client={client} />
    return (
      <OpenFeedbackContext value={{ page, board, ...acts }}>
        {tab === 'ours' ? <OurItems /> : <MakersBoard />}
      </OpenFeedbackContext>
    )
  }
  return (
    <div className="hosted-feedback">
      <Tabs
        id={id}
        label={t('hosted.feedback.tabs')}
        data-guide="feedback.tabs"
        value={tab}
        onChange={(next) => turn(next as FeedbackTab)}
        items={FEEDBACK_TABS.map((value) => ({
          value,
          label: t(TAB_KEYS[value]),
          count: value === 'ours' ? board?.unread || undefined : undefined,
        }))}
      />
      {failed && (
        <p role="alert" className="hosted-feedback__refused">
          {t(failed)}
        </p>
      )}
      <TabPanel id={id} value={tab}>
        <div className="hosted-feedback">{shown()}</div>
      </TabPanel>
    </div>
  )
}

function NoBoard({ client }: { client: FeedbackClient }) {
  const { t } = useStrings()
  // Before the first answer the state is 'unknown', which reads as loading; only a failure offers
  // to try again.
  if (client.state() !== 'failed') return <p>{t('hosted.feedback.loadingBoard')}</p>
  return (
    <p className="hosted-feedback__row">
      {t('hosted.feedback.failed')}
      <Button size="small" onClick={() => void client.ask()}>
        {t('hosted.feedback.retry')}
      </Button>
    </p>
  )
}
