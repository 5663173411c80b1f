import { DateField } from '#renderer/kit/fields/DateField.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import {
  type Observation,
  type ObservationImpact,
  type ObservationTone,
} from '#renderer/model/kinds/observation.ts'
import { PersonRefField } from '#renderer/records/people/PersonRefField.tsx'
import { IMPACT_LABEL, TONE_WORD } from '#renderer/records/recordWords/observationWords.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import { OBSERVATION_IMPACTS, OBSERVATION_TONES } from '#shared/vocabulary.ts'

import { FIELD_EXAMPLE, problemText } from '../forms/formWords.ts'
import type { ObservationProblems } from '../forms/observationProblems.ts'
import { AboutField } from '../newObservation/AboutField.tsx'
import { observationFacts } from '../readers/observation/observationFacts.tsx'
import { FactRow } from '../readers/parts/FactRow.tsx'
import { useReader } from '../readers/readerContext.ts'
import type { Changes } from './useRecordDraft.ts'

type DraftObservation = Omit<Observation, 'tone'> & { readonly tone: ObservationTone }

interface ObservationSaidProps {
  readonly draft: DraftObservation
  readonly problems: ObservationProblems
  readonly isReading: boolean
  readonly onChange: (said: Changes<DraftObservation>) => void
}

/** What is known of an observation beside its text, to write or to read. */
export function ObservationSaid({ draft, problems, isReading, onChange }: ObservationSaidProps) {
  const reader = useReader()
  const names = usePersonNames()
  const { t, today } = reader
  if (isReading) {
    const { tone, bright: _bright, ...said } = draft
    const record: Observation = tone === 'neutral' ? said : { ...said, tone }
    return (
      <dl className="obs-facts">
        {observationFacts({ kind: 'observation', record }, reader, names).map(({ label, value }) => (
          <FactRow key={label} label={label}>
            {value}
          </FactRow>
        ))}
      </dl>
    )
  }
  return (
    <>
      <SelectField
        label={t('observation.toneField')}
        value={draft.tone}
        options={OBSERVATION_TONES.map((value) => ({ value, label: t(TONE_WORD[value]) }))}
        onChange={(tone) => onChange({ tone: tone as ObservationTone })}
      />
      <SelectField
        label={t('observation.impactField')}
        value={draft.impact}
        options={OBSERVATION_IMPACTS.map((value) => ({ value, label: t(IMPACT_LABEL[value]) }))}
        onChange={(impact) => onChange({ impact: impact as ObservationImpact })}
      />
      <DateField
        label={t('observation.dateField')}
        required
        max={today}
        error={problemText('date', problems.date, t)}
        value={draft.date}
        onChange={(date) => onChange({ date })}
      />
      <TextField
        label={t('observation.whereField')}
        required
        rows={2}
        hint={t(FIELD_EXAMPLE.where)}
        error={problemText('where', problems.where, t)}
        value={draft.where ?? ''}
        onChange={(where) => onChange({ where })}
      />
      <AboutField value={draft.about ?? []} onChange={(about) => onChange({ about })} />
      <PersonRefField
        label={t('observation.byField')}
        required
        names={names}
        value={draft.by}
        error={problems.by !== undefined}
        helperText={problemText('by', problems.by, t) ?? t(FIELD_EXAMPLE.by)}
        onChange={(by) => onChange({ by })}
      />
    </>
  )
}
