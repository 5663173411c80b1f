import { useState } from 'react'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

interface NoteDialogProps {
  readonly value: string
  readonly onClose: () => void
  readonly onSave: (text: string) => void
}

/** Says how an option covers a capability. */
export function NoteDialog({ value, onClose, onSave }: NoteDialogProps) {
  const { t } = useStrings()
  const [text, write] = useState(value)
  function save() {
    onSave(text.trim())
    onClose()
  }
  return (
    <WritingDialog
      title={t('blocks.howTitle')}
      onClose={onClose}
      onSubmit={save}
      outcome={{ label: t('blocks.save'), type: 'submit' }}
    >
      <TextField
        autoFocus
        rows={2}
        label={t('blocks.note')}
        placeholder={t('blocks.howPlaceholder')}
        value={text}
        onChange={write}
      />
    </WritingDialog>
  )
}
