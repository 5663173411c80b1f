import './people.css'
import { useMemo, useRef, useState } from 'react'

import { useLeaveSurface } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ListPage } from '#renderer/kit/list/ListPage.tsx'
import { FRESH_VIEW } from '#renderer/kit/list/listView.ts'
import { ToastBar } from '#renderer/kit/notices/ToastBar.tsx'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { Tabs } from '#renderer/kit/tabs/Tabs.tsx'
import { entriesOf } from '#renderer/model/people/registerEntry.ts'
import { useSaying } from '#renderer/records/people/useSaying.ts'
import { useChoose, useFrame, useFrameStore, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { DuplicatesReview } from './merging/DuplicatesReview.tsx'
import { useReviewable } from './merging/useReviewable.ts'
import { PeopleFoot } from './PeopleFoot.tsx'
import { PeopleList } from './PeopleList.tsx'
import { PeoplePageContext, type PeopleQuestion } from './peoplePage.ts'
import { PeopleQuestions } from './PeopleQuestions.tsx'
import { PolicyPanel } from './privacy/PolicyPanel.tsx'

/** Everybody whom the organisation knows. What changes here changes at once, in no scope's history. */
export function PeoplePage() {
  const { t } = useStrings()
  const { moves } = useParts()
  return (
    <PageDialog aria-label={t('people.title')} className="people" onClose={moves.close}>
      <People />
    </PageDialog>
  )
}

function People() {
  const { t } = useStrings()
  const { people: register } = useParts()
  const { tab: asked } = usePlace()
  const choose = useChoose()
  const leave = useLeaveSurface()
  const saying = useSaying()
  const frame = useFrameStore()
  const view = useFrame(frame, 'peopleView') ?? FRESH_VIEW
  const [lookedAt, lookAt] = useState<string>()
  const [question, setQuestion] = useState<PeopleQuestion>()
  const wasReadyRef = useRef(false)
  const review = useReviewable()

  const day = lookedAt ?? register.today
  const { clear } = saying
  const page = useMemo(
    () => ({
      day,
      saying,
      ask(next: PeopleQuestion | undefined) {
        clear()
        setQuestion(next)
      },
      open: (id: string) => choose({ tab: undefined, id }),
    }),
    [day, saying, clear, choose],
  )

  const hasReview = review.offered.length + review.answered.length > 0
  const tab = asked === 'privacy' || (asked === 'review' && hasReview) ? asked : 'people'
  const head = {
    title: t('people.title'),
    tabs: (
      <Tabs
        label={t('people.title')}
        data-guide="people.tabs"
        value={tab}
        onChange={(next) => leave(() => choose({ tab: next === 'people' ? undefined : next, id: undefined }))}
        items={[
          { value: 'people', label: t('people.tabPeople'), count: entriesOf(register.people ?? []).length },
          {
            value: 'review',
            label: t('people.tabReview'),
            count: review.offered.length,
            hidden: !hasReview,
          },
          { value: 'privacy', label: t('people.tabPrivacy') },
        ]}
      />
    ),
  }
  // A form says by itself what it was refused.
  const { said } = saying
  const isSaidThere = said?.tone === 'error' && question !== undefined
  const toast = said && !isSaidThere && { key: said.key, message: said.text, severity: said.tone }
  return (
    <PeoplePageContext value={page}>
      {tab === 'people' && (
        <PeopleList
          head={head}
          view={view}
          setView={(peopleView) => frame.set({ peopleView })}
          lookAt={lookAt}
          wasReadyRef={wasReadyRef}
        />
      )}
      {tab === 'review' && (
        <ListPage {...head}>
          <DuplicatesReview {...review} />
        </ListPage>
      )}
      {tab === 'privacy' && (
        <ListPage {...head}>
          <PolicyPanel />
        </ListPage>
      )}
      <PeopleFoot />
      <PeopleQuestions question={question} />
      <ToastBar toast={toast || undefined} open={!!toast} onClose={clear} onExited={clear} />
    </PeoplePageContext>
  )
}
