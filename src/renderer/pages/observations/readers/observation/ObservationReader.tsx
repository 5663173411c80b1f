import { formatObservationNumber } from '#renderer/model/analysis/labels.ts'
import { isArchived, isNoted } from '#renderer/model/analysis/observationStates.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { ObservationEvent } from '#renderer/model/kinds/observation.ts'
import { EVENT_LABEL } from '#renderer/records/recordWords/observationWords.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { FactRow } from '../parts/FactRow.tsx'
import { MergedNote } from '../parts/MergedNote.tsx'
import { RecordDocument } from '../parts/RecordDocument.tsx'
import { RecordHistory } from '../parts/RecordHistory.tsx'
import { RecordTalk } from '../parts/RecordTalk.tsx'
import { RecordText } from '../parts/RecordText.tsx'
import { ScopeStrip } from '../parts/ScopeStrip.tsx'
import { type ReaderContext, useReader } from '../readerContext.ts'
import type { ReaderProps } from '../RecordBody.tsx'
import type { HeldOf } from '../selectedRecord.ts'
import { ExplainedBy } from './ExplainedBy.tsx'
import { observationRights } from './observationBar.ts'
import { observationFacts } from './observationFacts.tsx'

/** What somebody saw. */
export function ObservationReader({ held, part }: ReaderProps<'observation'>) {
  const reader = useReader()
  const names = usePersonNames()
  const { t } = reader
  const { record, scope } = held
  return (
    <>
      <ScopeStrip held={held} />
      <MergedNote away={reader.observationAway(record, scope)} testId="observation-merged" />
      <SetAside held={held} />
      {part === 'preview' ? (
        <RecordText body={record.body} />
      ) : (
        <RecordDocument
          side={
            <dl className="obs-facts">
              {observationFacts(held, reader, names, part).map(({ label, value, testId }) => (
                <FactRow key={label} label={label} testId={testId}>
                  {value}
                </FactRow>
              ))}
              <FactRow label={t('observation.explainedBy')} testId="observation-explained-by">
                <ExplainedBy held={held} />
              </FactRow>
            </dl>
          }
        >
          <RecordText body={record.body} />
          <RecordHistory
            kind="observation"
            events={record.history.map((event) => ({ ...event, said: saidOf(event, reader, scope) }))}
          />
          <RecordTalk held={held} mayCite={observationRights(held, reader).own} />
        </RecordDocument>
      )}
    </>
  )
}

/** Why nobody is to look for a cause. */
function SetAside({ held: { record } }: { readonly held: HeldOf<'observation'> }) {
  const { t, language } = useReader()
  const last = (wanted: string) => record.history.findLast(({ kind }) => kind === wanted)
  const day = (event: ObservationEvent | undefined) => (event ? formatDay(event.date, language) : '')
  const noted = last('noted')
  const reason = noted?.note
  return (
    <>
      {isArchived(record) && (
        <p className="obs-note" data-testid="observation-archived-note">
          {t('observation.archivedOn', { date: day(last('archived')) })}
        </p>
      )}
      {isNoted(record) && (
        <p className="obs-note" data-testid="observation-noted-note">
          {reason
            ? t('observation.notedOnWhy', { date: day(noted), reason })
            : t('observation.notedOn', { date: day(noted) })}
        </p>
      )}
    </>
  )
}

function saidOf(event: ObservationEvent, { nameOf, scopeLabel, t }: ReaderContext, at?: string): string {
  const { kind, id = '', scope = at, number, seen = 0 } = event
  const name = nameOf(id, scope, at)
  switch (kind) {
    case 'absorbed':
      return t('observation.eventAbsorbed', { name, count: seen })
    case 'merged':
      return t('observation.eventMerged', { name })
    case 'moved':
    case 'movedIn': {
      const label = number === undefined ? '' : formatObservationNumber(number)
      return t(EVENT_LABEL[kind], { scope: scopeLabel(scope ?? ''), name: label }).trim()
    }
    default:
      return t(EVENT_LABEL[kind])
  }
}
