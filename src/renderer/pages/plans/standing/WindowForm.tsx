import { useState } from 'react'

import { DateInput } from '#renderer/kit/fields/DateInput.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'

import { usePlan } from '../planContext.ts'
import { PressedForm } from '../PressedForm.tsx'

type Window = Partial<Record<'from' | 'to', string | undefined>>

/** The first and the last day of a plan. Each change is written at once, unless the days would run backwards. */
export function WindowForm({ onClose }: { readonly onClose: () => void }) {
  const { t } = useStrings()
  const { plan, set } = usePlan()
  /** A day that was not taken stays in its field. */
  const [refused, refuse] = useState<Window>({})
  const shown = { from: plan.from, to: plan.to, ...refused }
  const isWrong = runsBackwards(shown)

  function change(part: Window) {
    const next = { ...shown, ...part }
    if (runsBackwards(next)) return refuse({ ...refused, ...part })
    refuse({})
    set({ ...refused, ...part }, 'window')
  }
  // Days that were kept in the wrong order before hold nobody here.
  const isTaken = Object.keys(refused).length === 0
  return (
    <PressedForm onClose={onClose} onLeave={() => isTaken}>
      <DateInput
        data-fit
        autoFocus
        aria-label={t('roadmap.planFrom')}
        value={shown.from ?? ''}
        onChange={(day) => change({ from: day || undefined })}
      />
      <DateInput
        data-fit
        aria-label={t('roadmap.planTo')}
        aria-invalid={isWrong || undefined}
        value={shown.to ?? ''}
        onChange={(day) => change({ to: day || undefined })}
      />
      {isWrong && (
        <span role="alert">
          <FieldText error>{t('plan.windowBackwards')}</FieldText>
        </span>
      )}
    </PressedForm>
  )
}

const runsBackwards = ({ from, to }: Window) => isDay(from) && isDay(to) && to < from
