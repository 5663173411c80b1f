import { useState } from 'react'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MarkdownEditor } from '#renderer/lazyParts.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'
import { underChoices } from '#renderer/records/topics/topicRows.ts'
import type { Topic, TopicsAccess } from '#renderer/records/topics/topicsAccess.ts'

interface EditTopicDialogProps {
  readonly access: TopicsAccess
  readonly topic: Topic
  readonly onClose: () => void
}

export function EditTopicDialog({ access, topic, onClose }: EditTopicDialogProps) {
  const { t } = useStrings()
  // As the dialog opened on it: only what the person changed since is written.
  const [first] = useState(topic)
  const [name, setName] = useState(first.name)
  const [description, describe] = useState(first.description)
  const [parent, file] = useState(first.parent ?? '')
  const [working, work] = useState(false)
  const isBlank = name.trim() === ''

  async function save() {
    if (isBlank) return
    work(true)
    const landed = await access.update(first.path, {
      ...(name !== first.name && { name }),
      ...(description !== first.description && { description }),
      ...(parent !== (first.parent ?? '') && { parent: parent || undefined }),
    })
    work(false)
    if (landed) onClose()
  }

  return (
    <WritingDialog
      size="m"
      title={t('topics.editTitle', { name: first.name })}
      working={working}
      onClose={onClose}
      onSubmit={() => void save()}
      outcome={{
        label: t('topics.save'),
        type: 'submit',
        working,
        reason: isBlank ? t('topics.nameNeeded') : undefined,
      }}
    >
      <TextField autoFocus label={t('topics.name')} value={name} onChange={setName} />
      <MarkdownEditor
        minRows={2}
        label={t('topics.description')}
        value={description}
        onChange={describe}
        renderPreview={renderMarkdown}
      />
      <SelectField
        label={t('topics.under')}
        value={parent}
        options={underChoices(access, t, first.path)}
        onChange={file}
      />
    </WritingDialog>
  )
}
