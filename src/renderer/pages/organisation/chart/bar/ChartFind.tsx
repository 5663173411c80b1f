import { useMemo } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Picker } from '#renderer/kit/picker/Picker.tsx'
import type { Role } from '#renderer/model/kinds/role.ts'
import type { ChartHolder, OrgChart } from '#renderer/model/organisation/chartReading.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { findOptions } from './findOptions.ts'

interface ChartFindProps {
  readonly chart: OrgChart
  readonly roles: readonly Role[]
  readonly onUnit: (unitId: string) => void
  readonly onHolder: (holder: ChartHolder, unitId: string) => void
  /** Finds whoever uses the app. */
  readonly onMe: () => void
  readonly note: string | undefined
}

export function ChartFind({ chart, roles, onUnit, onHolder, onMe, note }: ChartFindProps) {
  const { t } = useStrings()
  const names = usePersonNames()
  const options = useMemo(() => findOptions(chart, { roles, names, t }), [chart, roles, names, t])
  return (
    <div className="chart__find">
      <Picker
        label={t('chart.findLabel')}
        placeholder={t('chart.findShort')}
        hint={t('chart.findHint')}
        posture="popup"
        data-guide="chart.find"
        options={options}
        onPick={({ id }) => {
          const found = options.find((option) => option.id === id)
          if (found?.holder) onHolder(found.holder, found.unit.id)
          else if (found) onUnit(found.unit.id)
        }}
      />
      <Button title={t('chart.findMeTip')} data-guide="chart.findMe" onClick={onMe}>
        {t('chart.me')}
      </Button>
      <p role="status">{note}</p>
    </div>
  )
}
