import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'

import { type MoveDialogProps, moveRefusal, titled } from './moveDialog.ts'

interface SupersedeDialogProps extends MoveDialogProps {
  /** Begins the decision that is to take its place. */
  readonly onWriteReplacement: () => void
}

export function SupersedeDialog({
  decision,
  list,
  moves,
  onClose,
  onWriteReplacement,
}: SupersedeDialogProps) {
  const { t } = useStrings()
  const [chosen, choose] = useState('')
  const candidates = list.filter(({ id, status }) => status === 'accepted' && id !== decision.id)
  const successor = candidates.find(({ id }) => id === chosen)
  return (
    <Dialog
      open
      size="m"
      title={t('adr.supersedeTitle', { name: titled(decision) })}
      onClose={onClose}
      actions={{
        cancel: { label: t('common.cancel'), onClick: onClose },
        also: [{ label: t('adr.writeReplacement'), onClick: onWriteReplacement }],
        outcome:
          candidates.length > 0
            ? {
                label: t('adr.supersedeConfirm'),
                reason:
                  moveRefusal(decision, 'superseded', [], t) ??
                  (successor ? undefined : t('adr.chooseSuccessor')),
                onClick: () =>
                  successor &&
                  moves.move(decision.id, 'superseded', { supersededBy: successor.id }) &&
                  onClose(),
              }
            : undefined,
      }}
    >
      <p>{t('adr.supersedeBody')}</p>
      {candidates.length === 0 ? (
        <p>{t('adr.noSuccessor')}</p>
      ) : (
        <SelectField
          label={t('adr.successor')}
          value={successor?.id ?? ''}
          onChange={choose}
          options={[
            { value: '', label: t('adr.chooseSuccessor') },
            ...candidates.map(({ id, number, title }) => ({
              value: id,
              label: `${formatAdrNumber(number)} · ${title}`,
            })),
          ]}
        />
      )}
    </Dialog>
  )
}
