import { Button } from '#renderer/kit/buttons/Button.tsx'
import { DateField } from '#renderer/kit/fields/DateField.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { Switch } from '#renderer/kit/fields/Switch.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { MarkdownEditor } from '#renderer/lazyParts.ts'
import type { MergePlan } from '#renderer/model/analysis/planMerge.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { personRefFromKey, personRefKey } from '#renderer/model/kinds/personReference.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'
import { PersonRefField } from '#renderer/records/people/PersonRefField.tsx'
import { STATE_LABEL } from '#renderer/records/recordWords/causeWords.ts'
import { IMPACT_LABEL } from '#renderer/records/recordWords/observationWords.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import { OBSERVATION_IMPACTS } from '#shared/vocabulary.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

import { TitledSection } from '../bars/TitledSection.tsx'
import { useReader } from '../readers/readerContext.ts'
import { type MergeField, mergeFields, valueOf } from './mergeFields.ts'
import type { Merging } from './useMerge.ts'

/** What the record that stays will say. */
export function WhatItSays({ merging }: { readonly merging: Merging }) {
  const { t, language, here } = useReader()
  const names = usePersonNames()
  const { survivor, absorbed, values, plan, codeOf, say, describe, addOthers } = merging
  if (!survivor) return null

  const fields = mergeFields([survivor, ...absorbed], values, {
    t,
    day: (date) => (isDay(date) ? formatDay(date, language) : date),
    person: names.text,
    codeOf,
  })
  const seen = [survivor, ...absorbed].reduce(
    (sum, { held }) => sum + (held.kind === 'observation' ? held.record.seen : 0),
    0,
  )
  const comments = saidComments(
    plan,
    [survivor, ...absorbed].every(({ at }) => at.scope === here),
    t,
  )
  return (
    <TitledSection
      title={t('observation.mergeSays')}
      hint={t('observation.mergeSaysHint')}
      guide="merge.values"
    >
      {fields.map((field) => (
        <div key={field.key} className="obs-merge-field">
          <FieldControl field={field} onChange={(text) => say(valueOf(field.key, text))} />
          {field.options.length > 1 && (
            <div className="obs-merge-field__options">
              {field.options.map(({ code, value, said }) => (
                <Button
                  key={value}
                  size="small"
                  aria-pressed={value === field.value}
                  title={t('observation.mergeUseTip', { label: code })}
                  onClick={() => say(valueOf(field.key, value))}
                >
                  {t('observation.mergeUse', { label: code, value: said })}
                </Button>
              ))}
            </div>
          )}
        </div>
      ))}
      {seen > 0 && (
        <p>
          {plural(t, { one: 'observation.mergeSeenSumOne', other: 'observation.mergeSeenSumOther' }, seen, {
            count: seen,
          })}
        </p>
      )}
      {comments && <p>{comments}</p>}
      <MarkdownEditor
        label={t('observation.formDescription')}
        helper={t('observation.mergeBodyExample')}
        minRows={8}
        renderPreview={renderMarkdown}
        value={values.body ?? ''}
        onChange={describe}
      />
      {absorbed.length > 0 && (
        <Button reason={addOthers ? undefined : t('observation.mergeAddedOthers')} onClick={addOthers}>
          {t('observation.mergeAddOthers')}
        </Button>
      )}
    </TitledSection>
  )
}

/** Only those of the open scope can be counted beforehand. */
function saidComments(plan: MergePlan, isHere: boolean, t: Translate): string | undefined {
  if (!plan.ok) return undefined
  if (!isHere) return t('observation.mergeCommentsAll')
  const words = { one: 'observation.mergeCommentsOne', other: 'observation.mergeCommentsOther' }
  return plan.comments > 0 ? plural(t, words, plan.comments) : undefined
}

interface FieldControlProps {
  readonly field: MergeField
  readonly onChange: (text: string) => void
}

function FieldControl({ field: { key, label: name, value }, onChange }: FieldControlProps) {
  const { t, today } = useReader()
  const names = usePersonNames()
  const given = { label: t(name), value, onChange }
  switch (key) {
    case 'title':
      return <TextField {...given} required />
    case 'where':
      return <TextField {...given} />
    case 'date':
      return <DateField {...given} max={today} />
    case 'root':
      return (
        <Switch label={given.label} checked={value === 'true'} onChange={(root) => onChange(String(root))} />
      )
    case 'impact':
      return (
        <SelectField
          {...given}
          options={OBSERVATION_IMPACTS.map((each) => ({ value: each, label: t(IMPACT_LABEL[each]) }))}
        />
      )
    case 'state':
      return (
        <SelectField
          {...given}
          options={(['assumed', 'verified'] as const).map((each) => ({
            value: each,
            label: t(STATE_LABEL[each]),
          }))}
        />
      )
    case 'by':
      return (
        <PersonRefField
          label={given.label}
          names={names}
          value={personRefFromKey(value)}
          onChange={(person) => onChange(person === undefined ? '' : personRefKey(person))}
        />
      )
  }
}
