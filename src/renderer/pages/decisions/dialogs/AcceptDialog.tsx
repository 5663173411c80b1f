import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { adrGate, adrOpenItems } from '#renderer/model/decisions/adrGate.ts'
import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'

import { type MoveDialogProps, moveRefusal } from './moveDialog.ts'

export function AcceptDialog({ decision, list, moves, onClose }: MoveDialogProps) {
  const { t } = useStrings()
  const { id, number, supersedes = [] } = decision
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
          reason: moveRefusal(decision, 'accepted', adrOpenItems(adrGate(decision, 'accepted', { list })), t),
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
