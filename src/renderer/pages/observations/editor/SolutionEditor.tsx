import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { solutionTemplate } from '#renderer/model/analysis/bodySections.ts'
import { formatSolutionNumber } from '#renderer/model/analysis/labels.ts'
import type { SolutionSize } from '#renderer/model/kinds/solution.ts'
import { SIZE_LABEL } from '#renderer/records/recordWords/solutionWords.ts'
import { SOLUTION_SIZES } from '#shared/vocabulary.ts'

import { type EditorProps, EditorWindow } from './EditorWindow.tsx'
import type { EditingOf } from './recordEditing.ts'
import { TriedBefore } from './TriedBefore.tsx'
import { useRecordDraft } from './useRecordDraft.ts'

interface SolutionEditorProps extends EditorProps {
  readonly editing: EditingOf<'solution'>
}

export function SolutionEditor({ editing, ...given }: SolutionEditorProps) {
  const { t } = useStrings()
  const { record } = editing
  const { draft, changes, write } = useRecordDraft({ ...record, noneKnown: record.noneKnown ?? false })
  const isBlank = draft.title.trim() === ''
  const sizes = [
    { value: '', label: t('solution.unset') },
    ...SOLUTION_SIZES.map((value) => ({ value, label: t(SIZE_LABEL[value]) })),
  ]
  const sizeOf = (chosen: string) => (chosen === '' ? undefined : (chosen as SolutionSize))
  return (
    <EditorWindow
      {...given}
      code={formatSolutionNumber(draft.number)}
      record={draft}
      name={t('solution.editingSolution')}
      title={{
        label: t('observation.titleField'),
        hint: t('solution.newTitleHelp'),
        problem: isBlank ? t('solution.formTitleMissing') : undefined,
      }}
      onWrite={write}
      problems={Number(isBlank)}
      isChanged={Object.keys(changes).length > 0}
      onSave={() => editing.onSave(changes)}
      template={solutionTemplate(t)}
      aside={() => (
        <>
          <SelectField
            label={t('solution.benefitField')}
            options={sizes}
            value={draft.benefit ?? ''}
            onChange={(chosen) => write({ benefit: sizeOf(chosen) })}
          />
          <SelectField
            label={t('solution.costField')}
            options={sizes}
            value={draft.cost ?? ''}
            onChange={(chosen) => write({ cost: sizeOf(chosen) })}
          />
          <TextField
            label={t('solution.validatedWith')}
            hint={t('solution.validatedHelp')}
            rows={3}
            value={draft.validatedWith.join('\n')}
            onChange={(names) => write({ validatedWith: names === '' ? [] : names.split('\n') })}
          />
          <TriedBefore attempts={draft.attempts} noneKnown={draft.noneKnown} onChange={write} />
          <TextField
            label={t('solution.whyNow')}
            hint={t('solution.whyNowField')}
            rows={3}
            value={draft.whyNow ?? ''}
            onChange={(whyNow) => write({ whyNow })}
          />
        </>
      )}
    />
  )
}
