import { useState } from 'react'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { useLanding } from './useLanding.ts'

interface NoteDialogProps {
  readonly value: string
  readonly onClose: () => void
  /** Answers whether the note stands. */
  readonly onSave: (text: string) => Promise<boolean>
}

/** Says how an option covers a capability. */
export function NoteDialog({ value, onClose, onSave }: NoteDialogProps) {
  const { t } = useStrings()
  const [text, write] = useState(value)
  const { error, land, working } = useLanding()
  async function save() {
    if (await land(onSave(text.trim()))) onClose()
  }
  return (
    <WritingDialog
      title={t('blocks.howTitle')}
      error={error}
      working={working}
      onClose={onClose}
      onSubmit={() => void save()}
      outcome={{ label: t('blocks.save'), type: 'submit', working }}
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
