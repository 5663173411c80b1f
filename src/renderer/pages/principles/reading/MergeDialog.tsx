import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { Tick } from '#renderer/kit/fields/Tick.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { onOff } from '#renderer/kit/list/filterChoices.ts'
import { FindField } from '#renderer/kit/list/FindField.tsx'
import type { Principle } from '#renderer/model/kinds/principle.ts'
import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import { isStanding } from '#renderer/model/principles/principleRefusal.ts'
import { printedNumber } from '#renderer/records/citations/printedNumber.ts'
import { usePrinciples } from '#renderer/records/principles/principlesContext.ts'

interface MergeDialogProps {
  /** It takes in what the others ask. */
  readonly survivor: Principle
  readonly onClose: () => void
}

export function MergeDialog({ survivor, onClose }: MergeDialogProps) {
  const { t } = useStrings()
  const access = usePrinciples()
  const [find, setFind] = useState('')
  // In the order in which they were ticked: so their aspects are numbered.
  const [ticked, tick] = useState<readonly string[]>([])
  const others = access
    .own(access.here)
    .principles.filter((principle) => isStanding(principle) && principle.id !== survivor.id)
    .filter(
      (principle) =>
        ticked.includes(principle.id) ||
        matchesQuery(find, [printedNumber(principle), principle.title, principle.statement]),
    )
  return (
    <Dialog
      open
      steady
      size="m"
      title={t('principles.mergeTitle', { number: printedNumber(survivor) })}
      onClose={onClose}
      actions={{
        cancel: { label: t('common.cancel'), onClick: onClose },
        outcome: {
          label: t('principles.mergeSubmit'),
          disabled: ticked.length === 0,
          onClick: () => access.merge(survivor.id, ticked) && onClose(),
        },
      }}
    >
      <p>{t('principles.mergeIntro')}</p>
      <FindField autoFocus label={t('principles.search')} value={find} onChange={setFind} />
      <ul className="principles-ticks">
        {others.map((principle) => (
          <li key={principle.id}>
            <Tick
              label={`${printedNumber(principle)} ${principle.title}`}
              checked={ticked.includes(principle.id)}
              onChange={(isOn) => tick(onOff(ticked, principle.id, isOn))}
            />
          </li>
        ))}
      </ul>
    </Dialog>
  )
}
