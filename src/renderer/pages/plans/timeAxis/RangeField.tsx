import { useState } from 'react'

import { DateField } from '#renderer/kit/fields/DateField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FilterPop } from '#renderer/kit/list/FilterPop.tsx'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { LOCALE } from '#shared/words/languages.ts'

import { type AxisView, lastDayOf, viewBetween } from './axisView.ts'
import { monthWords } from './ruler.ts'

interface RangeFieldProps {
  readonly view: AxisView
  readonly onViewChange: (view: AxisView) => void
}

/** Says which months an axis shows, and takes others. */
export function RangeField({ view, onViewChange }: RangeFieldProps) {
  const { t, language } = useStrings()
  return (
    <FilterPop
      name={t('kit.axis.rangeLabel')}
      face={t('kit.axis.range', { ...monthWords(view, LOCALE[language]) })}
    >
      <RangeForm view={view} onViewChange={onViewChange} />
    </FilterPop>
  )
}

function RangeForm({ view, onViewChange }: RangeFieldProps) {
  const { t } = useStrings()
  const [typed, setTyped] = useState({ from: view.start, to: lastDayOf(view) })
  const areDays = isDay(typed.from) && isDay(typed.to)
  const isRefused = areDays && typed.to < typed.from
  const change = (part: Partial<typeof typed>) => {
    const next = { ...typed, ...part }
    setTyped(next)
    if (isDay(next.from) && isDay(next.to) && next.from <= next.to)
      onViewChange(viewBetween(next.from, next.to))
  }
  return (
    <div className="axis__range">
      <DateField
        label={t('kit.axis.from')}
        value={typed.from}
        aria-invalid={isRefused || undefined}
        onChange={(from) => change({ from })}
      />
      <DateField
        label={t('kit.axis.to')}
        value={typed.to}
        aria-invalid={isRefused || undefined}
        onChange={(to) => change({ to })}
      />
      {isRefused && <p role="alert">{t('kit.axis.rangeRefused')}</p>}
    </div>
  )
}
