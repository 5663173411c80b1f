import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ViewBarButton } from '#renderer/kit/viewBar/viewBarItems.tsx'
import type { ChartUnit } from '#renderer/model/organisation/chartReading.ts'

interface NewUnitPressProps {
  /** The unit that is selected, or the nearest above it that may hold one; else the new unit stands at the top. */
  readonly inside: ChartUnit | undefined
  readonly onAdd: (parentId?: string) => void
}

/** Adds a unit from the bar of the chart. */
export function NewUnitPress({ inside, onAdd }: NewUnitPressProps) {
  const { t } = useStrings()
  return (
    <ViewBarButton
      title={inside ? t('chart.addInside', { name: inside.name }) : t('chart.addAtTop')}
      data-guide={inside ? 'chart.addInside' : 'chart.addAtTop'}
      onClick={() => onAdd(inside?.id)}
    >
      {t('chart.addShort')}
    </ViewBarButton>
  )
}
