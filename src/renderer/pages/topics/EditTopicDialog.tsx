import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { useMergedDraft } from '#renderer/kit/drafts/useMergedDraft.ts'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MarkdownEditor } from '#renderer/lazyParts.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'
import { underChoices } from '#renderer/records/topics/topicRows.ts'
import type { Topic } from '#renderer/records/topics/topicsAccess.ts'
import { useTopics } from '#renderer/records/topics/topicsContext.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'

interface EditTopicDialogProps {
  readonly topic: Topic
  readonly onClose: () => void
}

const writtenOf = ({ name, description, parent = '' }: Topic) => ({ name, description, parent })

export function EditTopicDialog({ topic, onClose }: EditTopicDialogProps) {
  const { t } = useStrings()
  const access = useTopics()
  const now = writtenOf(topic)
  const { draft, round, write, over } = useMergedDraft(now)
  const { name, description, parent } = draft
  const { error, land, working } = useLanding()
  const isBlank = name.trim() === ''

  function save() {
    const merged = isBlank ? undefined : over(now)
    if (!merged) return
    const change = {
      ...(merged.name !== now.name && { name: merged.name }),
      ...(merged.description !== now.description && { description: merged.description }),
      ...(merged.parent !== now.parent && { parent: merged.parent || undefined }),
    }
    land(() => access.update(topic.path, change), onClose)
  }

  return (
    <WritingDialog
      size="m"
      title={t('topics.editTitle', { name: topic.name })}
      error={error ?? (round > 0 ? t('kit.draft.changedMeanwhile') : undefined)}
      working={working}
      onClose={onClose}
      onSubmit={save}
      outcome={{
        label: t('topics.save'),
        type: 'submit',
        working,
        reason: isBlank ? t('topics.nameNeeded') : undefined,
      }}
    >
      <TextField autoFocus label={t('topics.name')} value={name} onChange={(next) => write({ name: next })} />
      <MarkdownEditor
        minRows={2}
        label={t('topics.description')}
        value={description}
        onChange={(next) => write({ description: next })}
        renderPreview={(markdown, shown) => renderMarkdown(markdown, { ...shown, scope: topic.path })}
      />
      <SelectField
        label={t('topics.under')}
        value={parent}
        options={underChoices(access, t, topic.path)}
        onChange={(next) => write({ parent: next })}
      />
    </WritingDialog>
  )
}
