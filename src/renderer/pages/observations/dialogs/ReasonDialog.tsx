import { useState } from 'react'

import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { FormDialog, type RecordDialogProps } from './FormDialog.tsx'

interface ReasonWords {
  readonly title: string
  readonly body: string
  readonly field: string
  readonly confirm: string
  /** Said where the reason is needed and was not given. */
  readonly missing?: string
  readonly fieldTestId?: string
  readonly confirmTestId?: string
}

const WORDS = {
  archive: {
    title: 'observation.archiveTitle',
    body: 'observation.archiveBody',
    field: 'observation.archiveNote',
    confirm: 'observation.archiveConfirm',
  },
  note: {
    title: 'observation.notedTitle',
    body: 'observation.notedBody',
    field: 'observation.notedReason',
    confirm: 'observation.notedConfirm',
    fieldTestId: 'noted-reason',
    confirmTestId: 'noted-confirm',
  },
  verify: {
    title: 'observation.verifyTitle',
    body: 'observation.verifyBody',
    field: 'observation.verifyField',
    confirm: 'observation.verify',
    missing: 'observation.verifyMissing',
    fieldTestId: 'verify-answer',
    confirmTestId: 'verify-confirm',
  },
  drop: {
    title: 'solution.dropTitle',
    body: 'solution.dropBody',
    field: 'solution.dropNote',
    confirm: 'solution.dropConfirm',
    missing: 'solution.dropNoteMissing',
    fieldTestId: 'drop-note',
    confirmTestId: 'drop-confirm',
  },
  waive: {
    title: 'solution.waiveTitle',
    body: 'solution.waiveBody',
    field: 'solution.waiveField',
    confirm: 'solution.waive',
    missing: 'solution.waiveMissing',
    fieldTestId: 'solution-waive-field',
    confirmTestId: 'solution-waive',
  },
} as const satisfies Readonly<Record<string, ReasonWords>>

interface ReasonDialogProps extends RecordDialogProps<string> {
  readonly step: keyof typeof WORDS
}

/** A step that is taken with a reason, which the history of the record keeps. */
export function ReasonDialog({ step, subject, onConfirm, onClose }: ReasonDialogProps) {
  const { t } = useStrings()
  const [reason, setReason] = useState('')
  const words: ReasonWords = WORDS[step]
  const isBlank = reason.trim() === ''
  const isMissing = words.missing !== undefined && isBlank
  return (
    <FormDialog
      title={t(words.title, { name: subject.label })}
      intro={t(words.body, { name: subject.label })}
      written={!isBlank}
      problems={Number(isMissing)}
      submit={{ label: t(words.confirm), testId: words.confirmTestId }}
      confirm={() => onConfirm(reason.trim())}
      onClose={onClose}
    >
      {(pressed) => (
        <TextField
          label={t(words.field)}
          required={words.missing !== undefined}
          error={pressed && isMissing && t(words.missing!)}
          rows={3}
          autoFocus
          value={reason}
          onChange={setReason}
          data-testid={words.fieldTestId}
        />
      )}
    </FormDialog>
  )
}
