/*
 * Turns an observation into labelled facts, in the order in which they are to be shown, without
 * drawing them. Names of people, elements and scopes are resolved on the way. The part decides
 * whether two rows, recorder and scope, appear even when they have little to tell.
 */
import { toneOf } from '#renderer/model/analysis/observationStates.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { ObservationTone } from '#renderer/model/kinds/observation.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { PersonNames } from '#renderer/model/people/personNames.ts'
import { IMPACT_LABEL, TONE_WORD } from '#renderer/records/recordWords/observationWords.ts'

import type { RecordWords } from '../readerContext.ts'
import type { HeldOf } from '../selectedRecord.ts'
import { recorderName } from './recorderName.ts'

export interface RecordFact {
  /**
   * Also used as the key when the facts are drawn, so it must be unique within the list.
   */
  readonly label: string
  /** Absent where nobody said it. */
  readonly value: string | undefined
  readonly testId?: string
  /** Read in full, the tone has its colour, and what nobody knows stands back. */
  readonly look?: ObservationTone | 'unknown'
}

/** What is known of an observation beside its text. Read in full, it also says what goes without saying in a preview. */
export function observationFacts(
  { record, scope }: HeldOf<'observation'>,
  { t, language, elementName, nameOfScope }: RecordWords,
  names: PersonNames,
  part: 'full' | 'preview' = 'preview',
): readonly RecordFact[] {
  const { about = [], by, date, history, impact, recordedBy, seen, where } = record
  const tone = toneOf(record)
  // Dates may hold free text. Only a proper day is formatted, and anything else is passed on as it
  // was written.
  const day = (text: string) => (isDay(text) ? formatDay(text, language) : text)
  const times = t('observation.seenTimes', { count: seen })
  // The latest sighting in the history gives the date beside the count. With seen at 3 and no such
  // event, the row tells only the three times.
  const last = history.findLast(({ kind }) => kind === 'seen')
  // Stays empty if nobody is stored or no name is found for them. Both lead to the "unknown"
  // wording and look.
  const recorder = recordedBy && recorderName(recordedBy, names)
  // With no recorder stored, the row is left out of a preview but says "unknown" in full. Likewise
  // an observation of the open scope is called local only in full, while one from another scope
  // has its scope named in both.
  return [
    {
      label: t('observation.toneField'),
      value: t(TONE_WORD[tone]),
      testId: `observation-tone-${tone}`,
      look: tone,
    },
    { label: t('observation.impactField'), value: t(IMPACT_LABEL[impact]), testId: 'observation-impact' },
    { label: t('observation.dateField'), value: day(date) },
    { label: t('observation.whereField'), value: where },
    {
      label: t('observation.aboutField'),
      value: about.map(elementName).join(', ') || undefined,
      testId: 'observation-about',
    },
    { label: t('observation.byField'), value: names.text(by) || undefined, testId: 'observation-by' },
    ...(recordedBy || part === 'full'
      ? [
          {
            label: t('observation.colRecordedBy'),
            value: recorder || t('observation.recordedByUnknown'),
            testId: 'observation-recorded-by',
            ...(!recorder && { look: 'unknown' as const }),
          },
        ]
      : []),
    {
      label: t('observation.colSeen'),
      value: last ? t('observation.seenLast', { times, date: day(last.date) }) : times,
      testId: 'observation-seen',
    },
    ...(scope !== undefined || part === 'full'
      ? [
          {
            label: t('observation.colScope'),
            value: scope === undefined ? t('observation.local') : nameOfScope(scope),
          },
        ]
      : []),
  ]
}
