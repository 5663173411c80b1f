import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { BlockRow } from '#renderer/records/buildingBlocks/blocksAccess.ts'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'
import { scopeOptions } from '#renderer/records/buildingBlocks/scopeOptions.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'

interface MoveBlockDialogProps {
  readonly row: BlockRow
  readonly onClose: () => void
}

/** Gives a block to another scope, with all that hangs on it. */
export function MoveBlockDialog({ row, onClose }: MoveBlockDialogProps) {
  const { t } = useStrings()
  const access = useBlocks()
  const { block, scope } = row
  const choices = access.placeChoices().filter(({ path }) => path !== scope && access.mayWrite(path))
  const [to, choose] = useState(choices[0]?.path)
  const { error, land, working } = useLanding()

  function move() {
    if (to !== undefined) land(() => access.move(block.id, to), onClose)
  }

  return (
    <Dialog
      open
      size="m"
      title={t('blocks.moveTitle', { name: block.name })}
      error={error}
      working={working}
      onClose={onClose}
      onSubmit={move}
      actions={{
        cancel: { label: t('common.cancel'), onClick: onClose },
        outcome: {
          label: t('blocks.moveAction'),
          type: 'submit',
          autoFocus: true,
          working,
          disabled: to === undefined,
        },
      }}
    >
      <p>{t('blocks.moveKeptNow', { scope: access.nameOfScope(scope) })}</p>
      {to === undefined ? (
        <p role="status">{t('blocks.moveNowhere')}</p>
      ) : (
        <>
          <SelectField
            label={t('blocks.moveTo')}
            value={to}
            options={scopeOptions(choices, t)}
            onChange={choose}
          />
          <p>{t('blocks.moveWith')}</p>
        </>
      )}
    </Dialog>
  )
}
