import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { DayControl } from '#renderer/kit/viewBar/DayControl.tsx'
import { daysWorthLooking } from '#renderer/model/days/daysWorthLooking.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

interface DayPressProps {
  readonly records: StoredModel
  readonly day: string
  /** Without a day it is today. */
  readonly onChange: (day?: string) => void
  readonly 'data-guide': string
}

/** The day as of which functions are read. */
export function DayPress({ records, day, onChange, 'data-guide': guide }: DayPressProps) {
  const { t } = useStrings()
  const { todayDay } = useParts()
  const days = useMemo(
    () =>
      daysWorthLooking([records], todayDay, {
        plan: (plan, milestone) => t('toolbar.dayPlan', { plan, milestone }),
        phase: (phase, name) => t(PHASE_DAYS[phase] ?? 'toolbar.dayLive', { name }),
        board: (name) => t('toolbar.dayBoard', { name }),
      }),
    [records, todayDay, t],
  )
  return (
    <DayControl
      day={day === todayDay ? undefined : day}
      groups={days.length > 0 ? [{ heading: t('toolbar.dayHere'), days }] : []}
      data-guide={guide}
      onChange={onChange}
    />
  )
}

const PHASE_DAYS: Readonly<Record<string, string>> = {
  live: 'toolbar.dayLive',
  retiring: 'toolbar.dayRetiring',
  retired: 'toolbar.dayRetired',
}
