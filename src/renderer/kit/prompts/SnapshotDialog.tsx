import { useState } from 'react'

import { WritingDialog } from '../dialogs/WritingDialog.tsx'
import { TextField } from '../fields/TextField.tsx'
import { useStrings } from '../language/useStrings.ts'

export interface SnapshotDialogProps {
  open: boolean
  /** History is kept here already; otherwise this snapshot starts it. */
  keeping: boolean
  /** The message to begin with. */
  draft: string
  /** It was made from the changes. */
  suggested: boolean
  onCancel: () => void
  onTake: (message: string) => void
  /** Where the source keeps history. */
  note?: string | undefined
  /** The name of the scope. */
  of?: string | undefined
}

export function SnapshotDialog({ open, ...given }: SnapshotDialogProps) {
  return open ? <OpenSnapshot {...given} /> : null
}

function OpenSnapshot({
  keeping,
  draft,
  suggested,
  onCancel,
  onTake,
  note,
  of,
}: Omit<SnapshotDialogProps, 'open'>) {
  const { t } = useStrings()
  // A suggestion that changes meanwhile must not take away what the person wrote.
  const [written, write] = useState<string>()
  const message = written ?? draft
  const taken = message.trim()

  function title() {
    if (of) return t('history.snapshotOf', { name: of })
    return keeping ? t('history.snapshot') : t('history.start')
  }

  return (
    <WritingDialog
      size="m"
      title={title()}
      onClose={onCancel}
      onSubmit={() => taken && onTake(taken)}
      outcome={{ label: t('history.take'), type: 'submit', disabled: !taken }}
    >
      <p>{keeping ? t('history.snapshotWhy') : [t('history.startBody'), note].filter(Boolean).join(' ')}</p>
      <TextField
        autoFocus
        rows={2}
        label={t('history.message')}
        hint={suggested && t('history.messageHint')}
        value={message}
        onChange={write}
        onFocus={({ target }) => written === undefined && target.select()}
      />
    </WritingDialog>
  )
}
