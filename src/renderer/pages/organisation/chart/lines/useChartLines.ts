import { useMemo } from 'react'

import type { Organisation } from '#renderer/model/kinds/organisation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { type ChartLine, chartWideLines, holderLines } from '#renderer/model/organisation/chartLines.ts'
import type { OrgChart } from '#renderer/model/organisation/chartReading.ts'
import type { ChartLines } from '#shared/places/place.ts'

interface LinesAsked {
  readonly organisation: Organisation
  readonly chart: OrgChart
  readonly day: string
  readonly folded: ReadonlySet<string>
  readonly which: ChartLines
  readonly chosenId: string | undefined
}

/** The reporting lines to draw: always the same list while nothing else is asked for. */
export function useChartLines(asked: LinesAsked): readonly ChartLine[] {
  const { organisation, chart, day, folded, which, chosenId = '' } = asked
  return useMemo(() => {
    const drawn = { organisation, chart, day, folded }
    if (which === 'dotted' || which === 'exceptions') return chartWideLines(drawn, which)
    const chosen = recordsById(organisation.assignments).get(chosenId)
    return which === 'person' && chosen ? holderLines(drawn, chosen) : []
  }, [organisation, chart, day, folded, which, chosenId])
}
