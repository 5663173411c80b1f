import { DateField } from '#renderer/kit/fields/DateField.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FlowPlainPart } from '#renderer/lazyParts.ts'
import { experimentTemplate } from '#renderer/model/analysis/bodySections.ts'
import { formatExperimentNumber } from '#renderer/model/analysis/labels.ts'
import { PersonRefField } from '#renderer/records/people/PersonRefField.tsx'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { FactRow } from '../readers/parts/FactRow.tsx'
import { type EditorProps, EditorWindow } from './EditorWindow.tsx'
import type { EditingOf } from './recordEditing.ts'
import { useRecordDraft } from './useRecordDraft.ts'

interface ExperimentEditorProps extends EditorProps {
  readonly editing: EditingOf<'experiment'>
}

const PARTS = [
  { field: 'hypothesis', label: 'solution.hypothesis' },
  { field: 'measure', label: 'solution.measure' },
  { field: 'result', label: 'solution.result' },
] as const

export function ExperimentEditor({ editing, ...given }: ExperimentEditorProps) {
  const { t } = useStrings()
  const names = usePersonNames()
  const { draft, changes, write } = useRecordDraft(editing.record)
  const [isUntitled, isUnsaid] = [draft.title, draft.hypothesis].map((text) => text.trim() === '')
  return (
    <EditorWindow
      {...given}
      code={formatExperimentNumber(draft.number)}
      record={draft}
      name={t('solution.editingExperiment')}
      title={{
        label: t('observation.titleField'),
        hint: t('solution.experimentTitleExample'),
        problem: isUntitled ? t('solution.experimentTitleMissing') : undefined,
      }}
      onWrite={write}
      problems={Number(isUntitled) + Number(isUnsaid)}
      isChanged={Object.keys(changes).length > 0}
      onSave={() => editing.onSave(changes)}
      template={experimentTemplate(t)}
      parts={PARTS.map(({ field, label }) => (
        <div key={field}>
          <FlowPlainPart
            label={t(label)}
            value={draft[field] ?? ''}
            onChange={(text) => write({ [field]: text })}
          />
          {field === 'hypothesis' && isUnsaid && (
            <FieldText error>{t('solution.hypothesisMissing')}</FieldText>
          )}
        </div>
      ))}
      partsRead={
        <dl className="obs-facts">
          {PARTS.filter(({ field }) => draft[field]?.trim()).map(({ field, label }) => (
            <FactRow key={field} label={t(label)}>
              {draft[field]}
            </FactRow>
          ))}
        </dl>
      }
      aside={() => (
        <>
          <TextField
            label={t('solution.whereField')}
            value={draft.where ?? ''}
            onChange={(where) => write({ where })}
          />
          <PersonRefField
            label={t('solution.byField')}
            names={names}
            value={draft.by}
            onChange={(by) => write({ by })}
          />
          <DateField
            label={t('solution.fromField')}
            value={draft.from ?? ''}
            onChange={(from) => write({ from })}
          />
          <DateField label={t('solution.toField')} value={draft.to ?? ''} onChange={(to) => write({ to })} />
        </>
      )}
    />
  )
}
