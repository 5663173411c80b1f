import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Band } from '#renderer/kit/pages/Band.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { ChartUnit } from '#renderer/model/organisation/chartReading.ts'

import { useChartDrawing } from './chartDrawing.ts'

interface DayBandProps {
  readonly day: string
  /** Shows today. */
  readonly onBack: () => void
}

/** Says that the view itself is of another day than today. */
export function DayBand({ day, onBack }: DayBandProps) {
  const { t, language } = useStrings()
  return (
    <Band
      tone="looking"
      title={t('chart.dayShown', { day: formatDay(day, language) })}
      action={
        <Button size="small" onClick={() => onBack()}>
          {t('chart.dayBack')}
        </Button>
      }
    />
  )
}

/** `way`: the units down to the one whose branch is shown. */
export function FocusBand({ way }: { readonly way: readonly ChartUnit[] }) {
  const { t } = useStrings()
  const { acts, nameOfScope } = useChartDrawing()
  return (
    <Band
      tone="info"
      title={t('chart.focusLabel')}
      detail={
        <>
          <button type="button" className="kit-link" onClick={() => acts.focus()}>
            {nameOfScope(ROOT_SCOPE)}
          </button>
          {way.slice(0, -1).map(({ id, name }) => (
            <span key={id}>
              {' › '}
              <button type="button" className="kit-link" onClick={() => acts.focus(id)}>
                {name}
              </button>
            </span>
          ))}
          {` › ${way.at(-1)?.name}`}
        </>
      }
      action={
        <Button size="small" onClick={() => acts.focus()}>
          {t('chart.focusBack')}
        </Button>
      }
    />
  )
}
