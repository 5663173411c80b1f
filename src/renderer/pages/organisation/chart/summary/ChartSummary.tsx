import './chartSummary.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import type { Finding } from '#renderer/model/checks/finding.ts'
import { groupByCheck } from '#renderer/model/checks/groupByCheck.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { findingSentence } from '#renderer/model/findings/findingWords.ts'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { unitOfFinding } from '#renderer/model/organisation/chartFolds.ts'
import { vacanciesIn, wayTo } from '#renderer/model/organisation/chartReading.ts'
import { FindingsList } from '#renderer/records/findings/FindingsList.tsx'
import { useFindingMarks } from '#renderer/records/findings/useFindingMarks.tsx'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useUnitViews } from '#renderer/session/useUnitViews.ts'
import { foldKey } from '#renderer/shell/folds/sessionFolds.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { Counts } from '../Counts.tsx'
import { type ChartReading, useChartReading } from '../useChartReading.ts'
import { HowToRead } from './HowToRead.tsx'

export interface ChartSummaryProps {
  readonly viewId: string
  /** The day shown; absent for today. */
  readonly asOf: string | undefined
  onGoTo(unitId: string): void
}

/** What a chart shows as a whole, and what the checks say of it. */
export function ChartSummary({ viewId, asOf, onGoTo }: ChartSummaryProps) {
  const { t, language } = useStrings()
  const scope = useScopeUp()
  const { todayDay } = useParts()
  const { canonical } = usePersonNames()
  const day = asOf ?? todayDay
  const reading = useChartReading(useUnitViews(), day, canonical)
  const { chart } = reading
  const { units, people, roots } = chart
  const named = { scope: useScopeNames()(scope) }
  return (
    <Panel
      kind={t('chart.barLabel')}
      name={
        day === todayDay
          ? t('chart.summaryToday', named)
          : t('chart.summaryOn', { ...named, day: formatDay(day, language) })
      }
      facts={<Counts counts={{ units, people, vacant: vacanciesIn(roots) }} />}
    >
      <PanelSection title={t('chart.findings')}>
        <ChartFindings reading={reading} remember={foldKey(scope, viewId, 'findings')} onGoTo={onGoTo} />
      </PanelSection>
      <PanelSection title={t('chart.howToRead')}>
        <HowToRead />
      </PanelSection>
    </Panel>
  )
}

interface ChartFindingsProps extends Pick<ChartSummaryProps, 'onGoTo'> {
  readonly reading: ChartReading
  readonly remember: string
}

function ChartFindings({ reading, remember, onGoTo }: ChartFindingsProps) {
  const nameOfScope = useScopeNames()
  const { t, language } = useStrings()
  const { moves } = useParts()
  const names = usePersonNames()
  const { chart, findings } = reading
  const sentence = (finding: Finding) =>
    findingSentence(finding, t, language, nameOfScope, (id) => names.text(pickedPerson(id)))
  const marks = useFindingMarks(findings, { checkedOf: (finding) => ({ finding }), sentence, remember })

  const openUnit = (finding: Finding) => {
    const unitId = unitOfFinding(finding)
    const isDrawn = unitId !== undefined && wayTo(chart.roots, unitId).length > 0
    return isDrawn ? () => onGoTo(unitId) : undefined
  }
  const openPerson = ({ person }: Finding) =>
    person === undefined
      ? undefined
      : () => moves.go({ scope: ROOT_SCOPE, page: 'people', select: names.canonical(person) })
  return (
    <FindingsList
      groups={groupByCheck(marks.shown, ({ key }) => key)}
      keyOf={findingIdentity}
      sentence={sentence}
      actions={{ openUnit, openPerson }}
      more={marks.more}
      accepted={marks.accepted}
      empty={<p>{t('chart.nothing')}</p>}
      remember={remember}
    />
  )
}

function findingIdentity({ key, scope, id, person = '', fields = [] }: Finding): string {
  return [key, scope, id, person, ...fields].join('|')
}
