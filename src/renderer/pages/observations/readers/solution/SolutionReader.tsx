/*
 * Shows one solution record for reading: the ladder of its phases, then its gate, notes and
 * warnings, its facts and text, and in the full view its history and talk. A record without a
 * `scope` belongs to the open scope. For one from another scope the gate, the questions, the
 * reopening hint, the seen-again warning and the part on whether it worked are left out. What may
 * be done comes from `solutionStanding`, worked out anew on each render, so nothing is stored
 * here.
 */
import { StepLadder } from '#renderer/kit/recordPage/StepLadder.tsx'
import { solutionQuestions } from '#renderer/model/analysis/solutionResults.ts'
import { isLive } from '#renderer/model/analysis/solutions.ts'
import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import type { SolutionEvent } from '#renderer/model/kinds/solution.ts'
import { PHASE_LABEL, QUESTION_LABEL } from '#renderer/records/recordWords/solutionWords.ts'
import { inSentence } from '#shared/words/labelForms.ts'

import { SOLUTION_EVENT_WORD } from '../../forms/formWords.ts'
import { PHASES } from '../../stages/stageOrder.ts'
import { RecordHistory } from '../parts/RecordHistory.tsx'
import { RecordTalk } from '../parts/RecordTalk.tsx'
import { RecordText } from '../parts/RecordText.tsx'
import { ScopeStrip } from '../parts/ScopeStrip.tsx'
import { type RecordWords, useReader } from '../readerContext.ts'
import type { ReaderProps } from '../RecordBody.tsx'
import { DidItWork } from './DidItWork.tsx'
import { SolutionFacts } from './SolutionFacts.tsx'
import { SolutionGate } from './SolutionGate.tsx'
import { seenAgain, solutionStanding } from './solutionStanding.ts'

/** What would take root causes away, and how far it has come. */
export function SolutionReader({ held, part }: ReaderProps<'solution'>) {
  const reader = useReader()
  const { t, nameOf } = reader
  const { record, scope } = held
  const isHere = scope === undefined
  // Asked for a record of another scope too, because `canEdit` is handed to the talk either way.
  // `phase` and `keptBy` are only used when `isHere`, since they rest on the plans and decisions
  // of the open scope.
  const { phase, keptBy, canEdit } = solutionStanding(record, reader)
  // The plans and decisions of a scope below are not read.
  const shown = isHere ? phase : record.state
  // The empty list is what keeps the warning away for another scope: further down only the length
  // is looked at.
  const again = isHere ? seenAgain(record, reader) : []
  return (
    <>
      <ScopeStrip held={held} />
      <div data-testid="solution-phase">
        <StepLadder steps={ladder(shown, t)} />
      </div>
      {isHere && <SolutionGate solution={record} />}
      {isHere && keptBy && (
        <p className="obs-note" data-testid="solution-reopen-hint">
          {t('solution.reopenBySuperseding', { label: formatAdrNumber(keptBy.number) })}
        </p>
      )}
      {!isLive(record) && (
        <p className="obs-note" data-testid="solution-dropped-note">
          {t('solution.droppedNote', { note: record.dropNote ?? '' })}
        </p>
      )}
      {isHere &&
        solutionQuestions(record, { ...reader.work, plans: reader.plans }).map((question) => (
          <p
            key={question}
            className="obs-notice"
            data-tone="warn"
            data-testid={`solution-question-${question}`}
          >
            {t(QUESTION_LABEL[question])}
          </p>
        ))}
      {again.length > 0 && (
        <p className="obs-notice" data-tone="bad" data-testid="solution-seen-again">
          {t('solution.findingSeenAgain', {
            names: again.map(({ id, scope: at }) => nameOf(id, at)).join(', '),
          })}
        </p>
      )}
      <SolutionFacts held={held} />
      {isHere && <DidItWork solution={record} />}
      <RecordText body={record.body} scope={scope} />
      {part === 'full' && (
        <>
          <RecordHistory
            kind="solution"
            events={record.history.map((event) => ({ ...event, said: saidOf(event, reader, scope) }))}
          />
          <RecordTalk held={held} mayCite={canEdit} />
        </>
      )}
    </>
  )
}

/**
 * Splits the fixed order of phases around the current one. With the current phase at index 2, the
 * steps at 0 and 1 are done, 2 is current and the rest are still to do.
 */
function ladder(phase: keyof typeof PHASE_LABEL, t: RecordWords['t']) {
  // A phase that is not in `PHASES` gives -1; no index is below or equal to that, so each step
  // then shows as still to do.
  const current = PHASES.findIndex((each) => each === phase)
  return PHASES.map((each, at) => ({
    id: each,
    label: t(PHASE_LABEL[each]),
    state: at < current ? ('done' as const) : at === current ? ('current' as const) : ('todo' as const),
  }))
}

/**
 * One call serves all kinds of event: state and name are both worked out and passed on, with
 * defaults for an event that carries no `to` or no `id`. The id is looked up from the scope of the
 * record, not from the open one.
 */
function saidOf(
  { kind, to = 'idea', id = '' }: SolutionEvent,
  { t, language, nameOf }: RecordWords,
  scope?: string,
): string {
  const state = inSentence(t(PHASE_LABEL[to]), language)
  return t(SOLUTION_EVENT_WORD[kind], { state, name: nameOf(id, scope, scope) })
}
