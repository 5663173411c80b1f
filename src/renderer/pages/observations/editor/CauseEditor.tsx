import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { causeTemplate } from '#renderer/model/analysis/bodySections.ts'
import { causeLabel } from '#renderer/model/analysis/labels.ts'

import { type EditorProps, EditorWindow } from './EditorWindow.tsx'
import type { EditingOf } from './recordEditing.ts'
import { useRecordDraft } from './useRecordDraft.ts'

export function CauseEditor({ editing, ...given }: EditorProps & { readonly editing: EditingOf<'cause'> }) {
  const { t } = useStrings()
  const { draft, changes, write } = useRecordDraft(editing.record)
  const isBlank = draft.title.trim() === ''
  return (
    <EditorWindow
      {...given}
      code={causeLabel(draft)}
      record={draft}
      name={t('observation.editingCause')}
      title={{
        label: t('observation.titleField'),
        hint: t('observation.causeTitleExample'),
        problem: isBlank ? t('observation.causeTitleMissing') : undefined,
      }}
      onWrite={write}
      problems={Number(isBlank)}
      isChanged={Object.keys(changes).length > 0}
      onSave={() => editing.onSave(changes)}
      template={causeTemplate(t)}
    />
  )
}
