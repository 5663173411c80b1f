import { Button } from '#renderer/kit/buttons/Button.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { PickToAdd } from '#renderer/kit/fields/PickToAdd.tsx'
import { liveCauses } from '#renderer/model/analysis/causes.ts'
import { formatCauseNumber, nextCauseNumber } from '#renderer/model/analysis/labels.ts'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'

import { CauseDraftFields } from '../dialogs/fields/CauseDraftFields.tsx'
import { causeCandidate, causeOptions } from '../dialogs/fields/CausePicker.tsx'
import { type LinkRow, LinkRows } from '../dialogs/fields/LinkRows.tsx'
import { BLANK_CAUSE } from '../forms/causeFromDraft.ts'
import { CausesAlike } from '../forms/CausesAlike.tsx'
import { useReader } from '../readers/readerContext.ts'
import { isWritten, type NamedCauses, withDraft, withExisting, withStrength } from './namedCauses.ts'

interface CausesSectionProps {
  /** Of the scope to which the observation will belong. */
  readonly lists: IndexedAnalysis
  readonly value: NamedCauses
  readonly onChange: (causes: NamedCauses) => void
}

/** The causes that whoever records an observation knows already. */
export function CausesSection({ lists, value, onChange }: CausesSectionProps) {
  const { t, nameOfScope } = useReader()
  const candidates = liveCauses(lists.causes).map(causeCandidate)
  const linked = value.rows.flatMap((row) => (row.kind === 'existing' ? [row.id] : []))
  const rows = value.rows.map((row): LinkRow => {
    if (row.kind === 'new') {
      const { title, root, strength } = row.draft
      return { key: row.key, label: title, root, isNew: true, strength }
    }
    const { label = row.id, root = false } = candidates.find(({ id }) => id === row.id) ?? {}
    return { key: row.key, label, root, strength: row.strength }
  })
  return (
    <div className="obs-form">
      <FieldText>{t('observation.formCausesNote')}</FieldText>
      <LinkRows
        label={t('observation.formCauses')}
        rows={rows}
        empty={t('observation.formNoCauses')}
        onStrength={(key, strength) => onChange(withStrength(value, key, strength))}
        onRemove={(key) => onChange({ ...value, rows: value.rows.filter((row) => row.key !== key) })}
      />
      {value.isWriting ? (
        <NewCause lists={lists} value={value} onChange={onChange} />
      ) : (
        <div className="obs-form__acts">
          <Button
            size="small"
            title={t('observation.formNewCauseTip')}
            data-testid="form-new-cause"
            onClick={() => onChange({ ...value, isWriting: true })}
          >
            {t('observation.newCause')}
          </Button>
          <PickToAdd
            pickerTestId="cause-picker"
            label={t('observation.formExistingCause')}
            field={t('observation.existingIn', { scope: nameOfScope(lists.scope) })}
            nothing={t('observation.causeNoMatch')}
            options={causeOptions(candidates, t, linked)}
            disabled={candidates.length === 0}
            onPick={(id) => onChange(withExisting(value, id))}
          />
        </div>
      )}
    </div>
  )
}

function NewCause({ lists, value, onChange }: CausesSectionProps) {
  const { t, nameOfScope } = useReader()
  const { draft, rows } = value
  const isBlank = draft.title.trim() === ''
  const made = rows.filter(({ kind }) => kind === 'new').length
  const label = formatCauseNumber(nextCauseNumber(lists.causes) + made, draft.root)
  const add = () => onChange(withDraft(value))
  return (
    <section className="obs-form obs-form__inner" aria-label={t('observation.newCause')}>
      <CauseDraftFields
        draft={draft}
        onChange={(next) => onChange({ ...value, draft: next })}
        problem={isBlank && isWritten(draft) ? t('observation.causeTitleMissing') : undefined}
        onEnter={() => !isBlank && add()}
      >
        <CausesAlike
          title={draft.title}
          causes={liveCauses(lists.causes)}
          onUse={(id) => onChange({ ...withExisting(value, id), draft: BLANK_CAUSE, isWriting: false })}
        />
      </CauseDraftFields>
      <FieldText>{t('observation.madeAs', { label, scope: nameOfScope(lists.scope) })}</FieldText>
      <div className="obs-form__acts">
        <Button size="small" onClick={() => onChange({ ...value, isWriting: false })}>
          {t('common.cancel')}
        </Button>
        <Button
          size="small"
          reason={isBlank ? t('observation.causeTitleMissing') : undefined}
          data-testid="form-add-cause"
          onClick={add}
        >
          {t('observation.causeAddToList')}
        </Button>
      </div>
    </section>
  )
}
