import { useMemo } from 'react'

import type { Finding } from '#renderer/model/checks/finding.ts'
import { splitMarked } from '#renderer/model/findings/checkMarks.ts'
import { findingsOfOrganisation, readTogether } from '#renderer/model/findings/organisationFindings.ts'
import type { Canonical } from '#renderer/model/kinds/holders.ts'
import { type FindingCounts, findingsByUnit, unitOfFinding } from '#renderer/model/organisation/chartFolds.ts'
import { everyUnit, holdersOf, type OrgChart, orgChart } from '#renderer/model/organisation/chartReading.ts'
import type { UnitViews } from '#renderer/model/treeIndex/unitViewsHere.ts'
import { useCheckMarking } from '#renderer/records/findings/useCheckMarking.ts'

export interface ChartReading {
  readonly chart: OrgChart
  /** What the checks say of its units and people. */
  readonly findings: readonly Finding[]
  /** Without those that somebody accepted as intended. */
  readonly byUnit: FindingCounts
}

/** The chart of a scope on a day: made anew only when one of these changes. */
export function useChartReading(here: UnitViews, day: string, canonical: Canonical): ChartReading {
  const chart = useMemo(
    () => orgChart(here.at.organisation, day, { include: here.includes, canonical }),
    [here, day, canonical],
  )
  const findings = useMemo(() => {
    const units = everyUnit(chart.roots)
    const ids = new Set(units.map(({ id }) => id))
    const people = new Set(units.flatMap((unit) => holdersOf(unit).map(({ person }) => person)))
    const isHere = (finding: Finding) => {
      const unitId = unitOfFinding(finding)
      return unitId === undefined ? people.has(canonical(finding.person ?? '')) : ids.has(unitId)
    }
    return readTogether(findingsOfOrganisation(here.at, day, canonical).filter(isHere))
  }, [chart, here, day, canonical])
  const { marks } = useCheckMarking()
  return useMemo(() => {
    const { shown } = splitMarked(findings, marks, (finding) => ({ finding }))
    return { chart, findings, byUnit: findingsByUnit(chart, shown, canonical) }
  }, [chart, findings, marks, canonical])
}
