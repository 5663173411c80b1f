import type { ReactNode } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import { DayControl } from '#renderer/kit/viewBar/DayControl.tsx'
import { ViewBar } from '#renderer/kit/viewBar/ViewBar.tsx'
import { ViewBarButton } from '#renderer/kit/viewBar/viewBarItems.tsx'
import { ViewBarMenu } from '#renderer/kit/viewBar/ViewBarMenu.tsx'
import { CHART_LEVELS, type ChartLevel } from '#renderer/model/organisation/chartFolds.ts'
import { CHART_LINES, type ChartLines } from '#shared/places/place.ts'

import { CHART_PEOPLE, type ChartPeople } from '../chartDrawing.ts'
import type { ChartLook } from '../useChartLook.ts'

const PEOPLE_WORD: Readonly<Record<ChartPeople, string>> = {
  leaders: 'chart.peopleLeaders',
  required: 'chart.peopleRequired',
  all: 'chart.peopleAll',
}

const LINES_WORD: Readonly<Record<ChartLines, string>> = {
  off: 'chart.linesOff',
  person: 'chart.linesPerson',
  dotted: 'chart.linesDotted',
  exceptions: 'chart.linesExceptions',
}

interface ChartBarProps {
  /** Nothing where the folds are a person’s own. */
  readonly level: ChartLevel | undefined
  readonly onLevel: (level: ChartLevel) => void
  readonly look: ChartLook
  readonly add?: ReactNode
  /** The day shown, where it is not today. */
  readonly shownDay: string | undefined
  readonly day: { onChange(day?: string): void; onKeep?(): void }
  /** Absent while there is nothing to picture. */
  readonly onExport: (() => void) | undefined
  readonly more: readonly MenuEntry[]
}

export function ChartBar(props: ChartBarProps) {
  const { level, onLevel, look, add, shownDay, day, onExport, more } = props
  const { people, setPeople, lines, setLines } = look
  const { t } = useStrings()
  const chosen = <Value extends string>(
    values: readonly Value[],
    words: Readonly<Record<Value, string>>,
    now: Value,
    onSelect: (value: Value) => void,
  ): MenuEntry[] =>
    values.map((value) => ({
      label: t(words[value]),
      checked: value === now,
      radio: true,
      onSelect: () => onSelect(value),
    }))
  return (
    <ViewBar
      label={t('chart.barLabel')}
      data-guide="chart.bar"
      reading={
        <Segmented
          label={t('chart.levels')}
          data-guide="chart.foldAll"
          options={[
            ...CHART_LEVELS.map((each) => ({ value: String(each), label: String(each) })),
            { value: 'all', label: t('chart.levelsAll') },
          ]}
          value={String(level)}
          onChange={(value) => onLevel(CHART_LEVELS.find((each) => String(each) === value) ?? 'all')}
        />
      }
      show={
        <>
          <ViewBarMenu
            label={t('chart.peopleOn', { which: t(PEOPLE_WORD[people]) })}
            menuLabel={t('chart.people')}
            data-guide="chart.showOptional"
            items={chosen(CHART_PEOPLE, PEOPLE_WORD, people, setPeople)}
          />
          <ViewBarMenu
            label={t('chart.linesOn', { which: t(LINES_WORD[lines]) })}
            menuLabel={t('chart.lines')}
            data-guide="chart.showLines"
            on={lines === 'dotted' || lines === 'exceptions'}
            items={chosen(CHART_LINES, LINES_WORD, lines, setLines)}
          />
        </>
      }
      add={add}
      day={
        <DayControl
          day={shownDay}
          onChange={day.onChange}
          onKeep={day.onKeep}
          keepLabel={t('chart.dayKeep')}
          data-guide="chart.day"
        />
      }
      exportAs={
        onExport && (
          <ViewBarButton data-guide="chart.export" onClick={onExport}>
            {t('chart.export')}
          </ViewBarButton>
        )
      }
      more={<MoreMenu label={t('bar.more')} items={more} />}
    />
  )
}
