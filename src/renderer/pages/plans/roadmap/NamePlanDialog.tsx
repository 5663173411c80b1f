import { useState } from 'react'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

interface NamePlanDialogProps {
  /** Answers whether the plan was made. */
  readonly onMake: (title: string) => boolean
  readonly onClose: () => void
}

export function NamePlanDialog({ onMake, onClose }: NamePlanDialogProps) {
  const { t } = useStrings()
  const [typed, type] = useState('')
  const title = typed.trim()
  return (
    <WritingDialog
      title={t('roadmap.newPlanTitle')}
      onClose={onClose}
      onSubmit={() => title !== '' && onMake(title)}
      outcome={{ label: t('roadmap.newPlan'), type: 'submit', disabled: title === '' }}
    >
      <TextField
        autoFocus
        label={t('roadmap.newPlanName')}
        hint={t('roadmap.newPlanHelp')}
        value={typed}
        onChange={type}
      />
    </WritingDialog>
  )
}
