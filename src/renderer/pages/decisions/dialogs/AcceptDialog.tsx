import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { adrGate, adrOpenItems } from '#renderer/model/decisions/adrGate.ts'
import { SIGNED } from '#renderer/model/decisions/decisionCommands.ts'
import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import { same } from '#renderer/model/lists/sameData.ts'

import { type MoveDialogProps, moveRefusal } from './moveDialog.ts'

export function AcceptDialog({ decision, list, moves, onClose }: MoveDialogProps) {
  const { t } = useStrings()
  const { id, number, supersedes = [] } = decision
  const [read] = useState(decision)
  // The question covers the words, which others may change meanwhile.
  const isRead = SIGNED.every((field) => same(read[field], decision[field]))
  const ended = list.filter((each) => supersedes.includes(each.id) && each.status === 'accepted')
  const names = ended.map((each) => formatAdrNumber(each.number)).join(', ')
  return (
    <Dialog
      open
      title={t('adr.acceptTitle', { name: formatAdrNumber(number) })}
      onClose={onClose}
      actions={{
        cancel: { label: t('common.cancel'), onClick: onClose },
        outcome: {
          label: t('adr.accept'),
          reason:
            moveRefusal(decision, 'accepted', adrOpenItems(adrGate(decision, 'accepted', { list })), t) ??
            (isRead ? undefined : t('command.readAgain')),
          onClick: () => moves.move(id, 'accepted') && onClose(),
        },
      }}
    >
      <p>
        {t('adr.acceptBody')}
        {names && ` ${t('adr.acceptSupersedes', { names })}`}
      </p>
    </Dialog>
  )
}
