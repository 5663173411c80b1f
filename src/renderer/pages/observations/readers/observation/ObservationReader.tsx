/*
 * Shows an observation, either as a preview with little more than its text or in full with facts,
 * explaining causes, talk and history. Notes about its scope, a merge or its being set aside come
 * first in both. The explaining causes are found through the reader, and their links are read and
 * cut on the cause's record. History events are put into words here, since that needs the reader's
 * names for records and scopes.
 */
import { unlinkCause } from '#renderer/model/analysis/causeLinks.ts'
import { causeLabel, formatObservationNumber } from '#renderer/model/analysis/labels.ts'
import { isArchived, isNoted } from '#renderer/model/analysis/observationStates.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { ObservationEvent } from '#renderer/model/kinds/observation.ts'
import { STRENGTH_LABEL } from '#renderer/records/recordWords/causeWords.ts'
import { EVENT_LABEL } from '#renderer/records/recordWords/observationWords.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import { inSentence } from '#shared/words/labelForms.ts'

import { nodeKey } from '../../analysis/recordKeys.ts'
import { changeIn, withRecord } from '../../commitWork.ts'
import { explaining } from '../../opening/recordLinks.ts'
import { FactRow } from '../parts/FactRow.tsx'
import { LinkList, type RecordLink } from '../parts/LinkList.tsx'
import { MergedNote } from '../parts/MergedNote.tsx'
import { RecordDocument } from '../parts/RecordDocument.tsx'
import { RecordHistory } from '../parts/RecordHistory.tsx'
import { RecordTalk } from '../parts/RecordTalk.tsx'
import { RecordText } from '../parts/RecordText.tsx'
import { ScopeStrip } from '../parts/ScopeStrip.tsx'
import { type ReaderContext, type RecordWords, useReader } from '../readerContext.ts'
import type { ReaderProps } from '../RecordBody.tsx'
import type { HeldOf } from '../selectedRecord.ts'
import { observationRights } from './observationBar.ts'
import { observationFacts } from './observationFacts.tsx'

/** What somebody saw. */
export function ObservationReader({ held, part }: ReaderProps<'observation'>) {
  const reader = useReader()
  const names = usePersonNames()
  const { t } = reader
  const { record, scope } = held
  // In a preview the facts and causes are left out altogether, so observationFacts is called here
  // for the full reading only. Each fact's label serves as its key, which is why no two facts may
  // share one.
  return (
    <>
      <ScopeStrip held={held} />
      <MergedNote away={reader.observationAway(record, scope)} testId="observation-merged" />
      <SetAside held={held} />
      {part === 'preview' ? (
        <RecordText body={record.body} scope={scope} />
      ) : (
        <RecordDocument
          side={
            <dl className="obs-facts">
              {observationFacts(held, reader, names, part).map(({ label, value, testId, look }) => (
                <FactRow key={label} label={label} testId={testId}>
                  {look ? <span data-look={look}>{value}</span> : value}
                </FactRow>
              ))}
              <FactRow label={t('observation.explainedBy')} testId="observation-explained-by">
                <LinkList links={explainingLinks(held, reader)} none={t('observation.noLinks')} />
              </FactRow>
            </dl>
          }
        >
          <RecordText body={record.body} scope={scope} />
          <RecordTalk held={held} mayCite={observationRights(held, reader).own}>
            <RecordHistory
              kind="observation"
              events={record.history.map((event) => ({ ...event, said: saidOf(event, reader, scope) }))}
            />
          </RecordTalk>
        </RecordDocument>
      )}
    </>
  )
}

/** Why nobody is to look for a cause. */
function SetAside({ held: { record } }: { readonly held: HeldOf<'observation'> }) {
  const { t, language } = useReader()
  // An observation can be set aside, taken back and set aside again, so the latest event of a kind
  // is the one that counts.
  const last = (wanted: string) => record.history.findLast(({ kind }) => kind === wanted)
  // The state is tested apart from the history. Should the matching event be missing, the note
  // still appears, with an empty date.
  const day = (event: ObservationEvent | undefined) => (event ? formatDay(event.date, language) : '')
  const noted = last('noted')
  // A reason is optional; without one, or with an empty one, the shorter sentence is used.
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

/**
 * The observation's rights and the cause's place are checked together: an archived or merged
 * observation keeps its links but offers no removal.
 */
function explainingLinks(held: HeldOf<'observation'>, reader: ReaderContext): RecordLink[] {
  const { record, scope } = held
  const { t, language, changeBelow } = reader
  const { stands } = observationRights(held, reader)
  return explaining(reader, record.id, scope).map(({ cause, scope: at }) => {
    // A cause of the open scope names the scope of what it explains there.
    const linked = at === scope ? undefined : scope
    // The scope has to match as well as the id. A cause can explain records of several scopes, and
    // a match by id alone could show the strength of a different link.
    const link = cause.explains.find(({ id, scope: to }) => id === record.id && to === linked)
    const from = causeLabel(cause)
    // Uses the same scope as the search above, so the link that is cut is the one whose strength
    // is shown.
    const cut = withRecord('causes', cause.id, (list) => unlinkCause(list, cause.id, record.id, linked))
    return {
      key: nodeKey(cause.id, at),
      label: `${from} ${cause.title}`,
      note: link && inSentence(t(STRENGTH_LABEL[link.strength]), language),
      remove:
        stands && (at === undefined || changeBelow)
          ? {
              says: t('observation.tipUnlink', { from, to: formatObservationNumber(record.number) }),
              // Written where the cause lives: in the open scope if it has none, otherwise in the
              // scope below.
              onRemove: () => void changeIn(reader, at, cut),
            }
          : undefined,
    }
  })
}

/**
 * Puts one event into words, seen from the scope the observation is held in. An event that names
 * no scope is taken to have happened there.
 */
function saidOf(event: ObservationEvent, { nameOf, nameOfScope, t }: RecordWords, at?: string): string {
  const { kind, id = '', scope = at, number, seen = 0 } = event
  const name = nameOf(id, scope, at)
  switch (kind) {
    case 'absorbed':
      // Here the count is what the event itself recorded as seen, or 0 if it recorded nothing, not
      // the observation's present total.
      return t('observation.eventAbsorbed', { name, count: seen })
    case 'merged':
      return t('observation.eventMerged', { name })
    case 'moved':
    case 'movedIn': {
      // Events of moving may lack a number. The label is then empty, and the trim removes the
      // space this can leave at the edge of the sentence.
      const label = number === undefined ? '' : formatObservationNumber(number)
      return t(EVENT_LABEL[kind], { scope: nameOfScope(scope ?? ''), name: label }).trim()
    }
    // The remaining kinds need neither a name nor a number, so their fixed label is enough.
    default:
      return t(EVENT_LABEL[kind])
  }
}
