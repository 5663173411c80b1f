import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { ViewBar } from '#renderer/kit/viewBar/ViewBar.tsx'
import { ViewBarMenu } from '#renderer/kit/viewBar/ViewBarMenu.tsx'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'

import type { ConwayTab } from './useConwayLook.ts'

interface ConwayBarProps {
  readonly tab: ConwayTab
  readonly onTab: (tab: ConwayTab) => void
  readonly groupBy: UnitType | undefined
  readonly unitTypes: readonly UnitType[]
  readonly onGroupBy: (typeId?: string) => void
  /** Absent where the person works in no unit on the map. */
  readonly onFindMe: (() => void) | undefined
}

/** How the map is read. */
export function ConwayBar({ tab, onTab, groupBy, unitTypes, onGroupBy, onFindMe }: ConwayBarProps) {
  const { t } = useStrings()
  return (
    <ViewBar
      flush
      label={t('conway.barLabel')}
      reading={
        <Segmented
          label={t('conway.readingLabel')}
          data-guide="conway.reading"
          options={[
            { value: 'grid', label: t('conway.grid') },
            { value: 'lines', label: t('conway.lines') },
          ]}
          value={tab}
          onChange={onTab}
        />
      }
      show={
        <ViewBarMenu
          label={t('conway.groupByValue', { value: groupBy?.name ?? t('conway.byOwner') })}
          menuLabel={t('conway.groupBy')}
          data-guide="conway.groupBy"
          on={groupBy !== undefined}
          items={[undefined, ...unitTypes].map((type) => ({
            label: type?.name ?? t('conway.byOwner'),
            checked: type === groupBy,
            radio: true,
            onSelect: () => onGroupBy(type?.id),
          }))}
        />
      }
      find={
        <Button
          variant="quiet"
          data-guide="conway.findMe"
          reason={onFindMe ? undefined : t('conway.findMeNone')}
          onClick={onFindMe}
        >
          {t('chart.findMe')}
        </Button>
      }
    />
  )
}
