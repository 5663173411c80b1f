import { useState } from 'react'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { adrGate, adrOpenItems } from '#renderer/model/decisions/adrGate.ts'

import { type MoveDialogProps, moveRefusal, titled } from './moveDialog.ts'

const WITHDRAWS = { title: 'adr.withdrawTitle', body: 'adr.withdrawBody', outcome: 'adr.withdraw' }
const REJECTS = { title: 'adr.rejectTitle', body: 'adr.rejectBody', outcome: 'adr.reject' }

/** Ends a decision that is not in force: before its review it is withdrawn, in it rejected. */
export function RejectDialog({ decision, list, moves, onClose }: MoveDialogProps) {
  const { t } = useStrings()
  const [reason, setReason] = useState('')
  const words = decision.status === 'proposed' ? WITHDRAWS : REJECTS
  const openWith = (said: string) =>
    adrOpenItems(adrGate({ ...decision, reason: said }, 'rejected', { list }))
  const refused = moveRefusal(decision, 'rejected', openWith(reason), t)
  return (
    <WritingDialog
      title={t(words.title, { name: titled(decision) })}
      onClose={onClose}
      onSubmit={() => !refused && moves.move(decision.id, 'rejected', { reason }) && onClose()}
      outcome={{ label: t(words.outcome), type: 'submit', danger: true, reason: refused }}
    >
      <p>{t(words.body)}</p>
      <TextField
        autoFocus
        rows={3}
        label={t('adr.reasonField')}
        required={openWith('').length > 0}
        value={reason}
        onChange={setReason}
      />
    </WritingDialog>
  )
}
