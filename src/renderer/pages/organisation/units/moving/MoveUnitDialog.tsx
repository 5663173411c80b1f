import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { GroupedPicker } from '#renderer/kit/fields/GroupedPicker.tsx'
import { Tick } from '#renderer/kit/fields/Tick.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { type MovePlan, type MovePlanGiven, useMovePlan } from './useMovePlan.ts'
import { WhatItDoes } from './WhatItDoes.tsx'

interface MoveUnitDialogProps extends MovePlanGiven {
  readonly onClose: () => void
}

/** Moves a unit under another one, or to the top. */
export function MoveUnitDialog({ onClose, ...given }: MoveUnitDialogProps) {
  const { t } = useStrings()
  const move = useMovePlan({
    ...given,
    onMoved(unitId) {
      given.onMoved(unitId)
      onClose()
    },
  })
  const { here, unitId, current, ready, busy, said } = move
  return (
    <Dialog
      open
      steady
      size="m"
      title={t('unitMove.title', { name: here.name(unitId) })}
      data-guide="chart.moveUnit"
      onClose={onClose}
      onSubmit={() => void move.move()}
      working={busy}
      error={said}
      actions={{
        cancel: { label: t('unitMove.cancel'), onClick: onClose },
        outcome: { label: t('unitMove.move'), type: 'submit', disabled: !ready, working: busy },
      }}
    >
      <FieldText>
        {current === undefined
          ? t('unitMove.atTopNow')
          : t('unitMove.sitsNow', { parent: here.name(current) })}
      </FieldText>
      <ParentField move={move} />
      {move.beside.length > 0 && (
        <fieldset className="unit-along">
          <legend>{t('unitMove.along')}</legend>
          <AlongFields move={move} />
        </fieldset>
      )}
      <WhatItDoes move={move} />
    </Dialog>
  )
}

interface MoveFieldProps {
  readonly move: MovePlan
}

interface ParentFieldProps extends MoveFieldProps {
  readonly onEscape?: () => void
}

/** Where to. */
export function ParentField({ move: { parent, setParent, options }, onEscape }: ParentFieldProps) {
  const { t } = useStrings()
  return (
    <GroupedPicker
      field={t('unitMove.parent')}
      nothing={t('unitMove.nothing')}
      options={options}
      value={parent}
      onPick={setParent}
      onEscape={onEscape}
    />
  )
}

/** Which of the units beside it go along. */
export function AlongFields({ move: { beside, along, toggleAlong } }: MoveFieldProps) {
  const { t } = useStrings()
  return (
    <>
      <FieldText>{t('unitMove.alongHint')}</FieldText>
      {beside.map(({ id, name }) => (
        <Tick key={id} label={name} checked={along.has(id)} onChange={() => toggleAlong(id)} />
      ))}
    </>
  )
}
