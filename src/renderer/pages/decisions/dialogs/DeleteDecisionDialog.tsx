import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { isAdrDeletable } from '#renderer/model/decisions/decisionStatus.ts'

import { type MoveDialogProps, titled } from './moveDialog.ts'

export function DeleteDecisionDialog({ decision, moves, onClose }: Omit<MoveDialogProps, 'list'>) {
  const { t } = useStrings()
  return (
    <ConfirmDialog
      open
      title={t('adr.deleteTitle', { name: titled(decision) })}
      body={t('adr.deleteBody')}
      cancelLabel={t('common.cancel')}
      confirmLabel={t('adr.delete')}
      confirmDisabled={!isAdrDeletable(decision)}
      onCancel={onClose}
      onConfirm={() => moves.remove(decision.id) && onClose()}
    />
  )
}
