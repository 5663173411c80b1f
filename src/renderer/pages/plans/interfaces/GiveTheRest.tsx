import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { DateField } from '#renderer/kit/fields/DateField.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'

import { usePlan } from '../planContext.ts'
import { usePlanWrites } from '../usePlanWrites.ts'

interface GiveTheRestProps {
  readonly count: number
  /** What the plan introduces. */
  readonly targets: readonly string[]
  readonly nameOf: (id: string) => string
  readonly onClose: () => void
}

/** Gives all interfaces without a day the same target and day. */
export function GiveTheRest({ count, targets, nameOf, onClose }: GiveTheRestProps) {
  const { t } = useStrings()
  const { plan } = usePlan()
  const writes = usePlanWrites()
  const hasChoice = targets.length > 1
  const [to, setTo] = useState((!hasChoice && targets[0]) || '')
  const [on, setOn] = useState(plan.to ?? '')
  const isReady = to !== '' && isDay(on)
  return (
    <Dialog
      open
      title={t('plan.giveTheRest')}
      onClose={onClose}
      onSubmit={() => {
        if (isReady && writes.portAll(plan.id, to, on)) onClose()
      }}
      actions={{
        cancel: { label: t('common.cancel'), onClick: onClose },
        outcome: { label: t('plan.giveAct', { count }), type: 'submit', disabled: !isReady },
      }}
    >
      {hasChoice && (
        <SelectField
          label={t('plan.movesTo')}
          value={to}
          options={[{ value: '', label: '' }, ...targets.map((id) => ({ value: id, label: nameOf(id) }))]}
          onChange={setTo}
        />
      )}
      <DateField
        autoFocus={!hasChoice}
        label={t('plan.onDay')}
        hint={t('plan.giveHelp')}
        value={on}
        onChange={setOn}
      />
    </Dialog>
  )
}
