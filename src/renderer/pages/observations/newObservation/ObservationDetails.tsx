import { DateField } from '#renderer/kit/fields/DateField.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import type { ObservationImpact } from '#renderer/model/kinds/observation.ts'
import { IMPACT_LABEL } from '#renderer/records/recordWords/observationWords.ts'
import { OBSERVATION_IMPACTS } from '#shared/vocabulary.ts'

import { SectionsField } from '../dialogs/fields/SectionsField.tsx'
import { FIELD_EXAMPLE } from '../forms/formWords.ts'
import { observationBody, SECTION_HEADING } from '../forms/observationSections.ts'
import { useReader } from '../readers/readerContext.ts'
import type { SaidObservation } from './saidObservation.ts'

interface ObservationDetailsProps {
  readonly said: SaidObservation
  readonly dateProblem: string | undefined
  readonly onChange: (said: Partial<SaidObservation>) => void
}

const SECTION_EXAMPLE = {
  saw: 'observation.formSawExample',
  evidence: 'observation.formEvidenceExample',
} as const

/** What can be said of an observation beside what has to be. */
export function ObservationDetails({ said, dateProblem, onChange }: ObservationDetailsProps) {
  const { t, today } = useReader()
  const { date, impact, sections } = said
  return (
    <>
      <DateField
        label={t('observation.dateField')}
        required
        max={today}
        hint={t(FIELD_EXAMPLE.date)}
        error={dateProblem}
        value={date}
        onChange={(day) => onChange({ date: day })}
      />
      <SelectField
        label={t('observation.impactField')}
        hint={t('observation.formImpactExample')}
        value={impact}
        options={OBSERVATION_IMPACTS.map((value) => ({ value, label: t(IMPACT_LABEL[value]) }))}
        onChange={(chosen) => onChange({ impact: chosen as ObservationImpact })}
      />
      <SectionsField
        label={t('observation.formDescription')}
        sections={(['saw', 'evidence'] as const).map((key) => ({
          key,
          label: t(SECTION_HEADING[key]),
          value: sections[key],
          example: t(SECTION_EXAMPLE[key]),
        }))}
        body={observationBody(sections, t)}
        onChange={(key, text) => onChange({ sections: { ...sections, [key]: text } })}
      />
    </>
  )
}
