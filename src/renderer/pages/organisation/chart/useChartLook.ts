import { hasReportingLines } from '#renderer/model/organisation/saidLines.ts'
import type { UnitViews } from '#renderer/model/treeIndex/unitViewsHere.ts'
import { foldKey } from '#renderer/shell/folds/sessionFolds.ts'
import { useSessionSet } from '#renderer/shell/folds/useSessionSet.ts'
import { useChoose, useFrame, useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import { viewUp } from '#renderer/shell/places/screenOf.ts'
import type { ChartLines } from '#shared/places/place.ts'

import { CHART_PEOPLE, type ChartPeople } from './chartDrawing.ts'

export type ChartLook = ReturnType<typeof useChartLook>

/** How the person looks at a chart: its lines and its branch stand in the address, the window remembers the rest. */
export function useChartLook({ at }: UnitViews, scope: string, viewId: string) {
  const frame = useFrameStore()
  const place = useFrame(frame, 'place')
  const under = useFrame(frame, 'under')
  const choose = useChoose()
  const [kept, keep] = useSessionSet(foldKey(scope, viewId, 'optional'))
  // A page may stand over the chart, which stays as it is.
  const { focus, lines } = viewUp({ place, ...(under && { under }) }) ?? {}
  const usual: ChartLines = hasReportingLines(at.organisation) ? 'person' : 'off'
  return {
    focus,
    setFocus: (unitId?: string) => choose({ focus: unitId }),
    lines: lines ?? usual,
    setLines: (next: ChartLines) => choose({ lines: next }),
    people: CHART_PEOPLE.find((people) => kept.has(people)) ?? 'leaders',
    setPeople: (people: ChartPeople) => keep(new Set([people])),
  }
}
