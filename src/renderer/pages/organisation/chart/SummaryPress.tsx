import type { FindingCounts } from '#renderer/model/organisation/chartFolds.ts'
import { type OrgChart, vacanciesIn } from '#renderer/model/organisation/chartReading.ts'

import { Counts } from './Counts.tsx'

interface SummaryPressProps {
  readonly chart: OrgChart
  readonly findings: FindingCounts
  readonly isOn: boolean
  readonly onPress: () => void
}

/** What the whole chart counts, which leads to more of it beside the chart. */
export function SummaryPress({ chart, findings, isOn, onPress }: SummaryPressProps) {
  const { units, people, roots } = chart
  const found = [...findings.values()].reduce((sum, count) => sum + count, 0)
  return (
    <button
      type="button"
      className="chart__summary"
      data-guide="chart.summary"
      aria-pressed={isOn}
      onClick={onPress}
    >
      <Counts counts={{ units, people, vacant: vacanciesIn(roots), findings: found }} />
    </button>
  )
}
