import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ViewBarButton } from '#renderer/kit/viewBar/viewBarItems.tsx'
import type { ChartUnit } from '#renderer/model/organisation/chartReading.ts'

import type { NewUnits } from './useNewUnit.tsx'

interface NewUnitPressProps {
  /** From the top down to the unit that is selected. */
  readonly way: readonly ChartUnit[]
  readonly adding: Pick<NewUnits, 'mayHold' | 'open'>
}

/** Adds a unit from the bar of the chart: in the selected one, else beside it, else at the top. */
export function NewUnitPress({ way, adding }: NewUnitPressProps) {
  const { t } = useStrings()
  const inside = way.findLast(({ id }) => adding.mayHold(id))
  return (
    <ViewBarButton
      title={inside ? t('chart.addInside', { name: inside.name }) : t('chart.addAtTop')}
      data-guide={inside ? 'chart.addInside' : 'chart.addAtTop'}
      onClick={() => adding.open(inside?.id)}
    >
      {t('chart.addShort')}
    </ViewBarButton>
  )
}
