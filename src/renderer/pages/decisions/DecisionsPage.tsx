import { useMemo, useState } from 'react'

import { leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FRESH_VIEW } from '#renderer/kit/list/listView.ts'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { newAdr } from '#renderer/model/decisions/decisions.ts'
import type { Decision, DecisionStatus } from '#renderer/model/kinds/decision.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { ABOUT_THE_SCOPE, decisionGroups, subjectsOf } from './decisionGroups.ts'
import { DecisionList } from './DecisionList.tsx'
import { DecisionQuestion } from './dialogs/DecisionQuestion.tsx'
import { NewDecisionDialog } from './dialogs/NewDecisionDialog.tsx'
import { AdrRecord } from './reading/AdrRecord.tsx'
import { shownDecision } from './shownDecision.ts'
import { useDecisionMoves } from './useDecisionMoves.ts'
import { AdrWriting, type Pen } from './writing/AdrWriting.tsx'

const NONE: readonly Decision[] = []

/** The decisions of the open scope and of those above it. */
export function DecisionsPage() {
  const { t } = useStrings()
  const { moves } = useParts()
  return (
    <PageDialog onClose={moves.close} aria-label={t('adr.title')}>
      <Decisions />
    </PageDialog>
  )
}

function Decisions() {
  const { t } = useStrings()
  const { id } = usePlace()
  const choose = useChoose()
  const { props, todayDay: date } = useParts()
  const { model } = useScopeSession()
  const names = usePersonNames()
  const above = useScopesAbove()
  const moves = useDecisionMoves()
  const own = model.decisions ?? NONE

  const [view, setView] = useState(FRESH_VIEW)
  const [beginning, begin] = useState(false)
  const [asked, ask] = useState<{ readonly id: string; readonly to: DecisionStatus | 'deleted' }>()
  const [pen, setPen] = useState<Pen>()
  const [picked, pick] = useState(id)

  const subjects = useMemo(() => subjectsOf(model.elements, own), [model.elements, own])
  const groups = useMemo(() => decisionGroups({ own, above, view, names, t }), [own, above, view, names, t])
  const ids = groups.flatMap(({ rows }) => rows.map((row) => row.id))
  const select = (next: string | undefined) => {
    pick(next)
    choose({ id: next })
  }
  if (id !== picked) {
    pick(id)
    // Somebody who is led to a decision from elsewhere would not find it among others.
    if (id !== undefined && !ids.includes(id)) setView(FRESH_VIEW)
  }
  const shown = shownDecision(id, own, above)
  const questioned = own.find((each) => each.id === asked?.id)

  function write(title: string, subjectId: string | undefined, more: Partial<Decision> = {}) {
    const begun = newAdr({ id: props.makeId('adr'), number: 0, title, date, t, subjectId })
    begin(false)
    ask(undefined)
    setPen({ begun: { ...begun, ...more }, isNew: true })
  }

  /** Goes to the status at once, or after a question where there is something to say or to know. */
  function move(decision: Decision, to: DecisionStatus) {
    if (to === 'reviewing' || to === 'proposed') moves.move(decision.id, to)
    else ask({ id: decision.id, to })
  }

  function written(saved?: string) {
    if (saved !== undefined && pen?.isNew) {
      setView(FRESH_VIEW)
      select(saved)
    }
    setPen(undefined)
  }

  const [about, ...others] = view.filters['about'] ?? []
  // A subject that is gone can be looked for, and not be decided about.
  const subject = others.length === 0 ? subjects.find((each) => each.id === about) : undefined
  return (
    <>
      <DecisionList
        own={own}
        above={above}
        subjects={subjects}
        groups={groups}
        view={view}
        onView={setView}
        selected={id}
        onSelect={select}
        onNew={() => begin(true)}
      />
      {shown && (
        <AdrRecord
          shown={shown}
          ids={ids}
          onSelect={select}
          onWrite={(at) => setPen({ begun: shown.decision, at })}
          onMove={(to) => move(shown.decision, to)}
          onDelete={() => ask({ id: shown.decision.id, to: 'deleted' })}
        />
      )}
      {beginning && (
        <NewDecisionDialog
          about={subject?.id ?? ABOUT_THE_SCOPE}
          subjects={subjects}
          onBegin={write}
          onClose={() => begin(false)}
        />
      )}
      {asked && questioned && (
        <DecisionQuestion
          to={asked.to}
          decision={questioned}
          list={own}
          moves={moves}
          onClose={() => ask(undefined)}
          onWriteReplacement={({ id: replaced, title, subjectId }) =>
            // Once it is written it is shown in place of this one, with its comments.
            leaveWithDrafts(() =>
              write(t('adr.replacementTitle', { name: title }), subjectId, { supersedes: [replaced] }),
            )
          }
        />
      )}
      {pen && <AdrWriting key={pen.begun.id} pen={pen} list={own} moves={moves} onDone={written} />}
    </>
  )
}

/** With a name each, also for those that nobody has named. */
function useScopesAbove() {
  const { t } = useStrings()
  const { ancestry } = useParts()
  const { ancestorDecisions, groupName } = ancestry
  return useMemo(
    () =>
      ancestorDecisions.map(({ path, name, decisions }) => ({
        path,
        name: name || path || groupName || t('adr.scopeGroup'),
        decisions,
      })),
    [ancestorDecisions, groupName, t],
  )
}
