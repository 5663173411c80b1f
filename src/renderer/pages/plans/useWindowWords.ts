import { useCallback } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'

type Window = Pick<Transition, 'from' | 'to'>

/** Says from when to when a plan runs. */
export function useWindowWords(): (window: Window) => string {
  const { t, language } = useStrings()
  return useCallback(
    ({ from, to }) => {
      const said = (day: string) => formatDay(day, language)
      if (isDay(from) && isDay(to)) return t('plan.windowWords', { from: said(from), to: said(to) })
      if (isDay(from)) return t('plan.fromOnly', { day: said(from) })
      return isDay(to) ? t('plan.toOnly', { day: said(to) }) : t('plan.noWindow')
    },
    [t, language],
  )
}
