import { use, useEffect, useState } from 'react'

import { toggled } from '#renderer/model/lists/toggled.ts'
import { type ChartLevel, foldedAtLevel, foldedOnFirstOpen } from '#renderer/model/organisation/chartFolds.ts'
import { type OrgChart, wayTo } from '#renderer/model/organisation/chartReading.ts'
import { foldKey, opened, SessionMemoryContext } from '#renderer/shell/folds/sessionFolds.ts'

type Part = 'chart' | 'outline'

type Folds = Readonly<Record<Part, ReadonlySet<string>>>

export type ChartFolds = ReturnType<typeof useChartFolds>

/** What is folded on a chart, and apart from it in the outline beside; the window remembers both. */
export function useChartFolds(chart: OrgChart, scope: string, viewId: string) {
  const memory = use(SessionMemoryContext)
  const [held, hold] = useState<Folds>()
  const [levelled, setLevelled] = useState<ReadonlySet<string>>()
  // An empty chart decides nothing: its first units open as those of a new one do.
  const recalled = (part: Part) => memory?.recall(foldKey(scope, viewId, part)) ?? foldedOnFirstOpen(chart)
  const folds = held ?? { chart: recalled('chart'), outline: recalled('outline') }
  if (!held && chart.units > 0) hold(folds)
  // Those of the first opening too: a chart that grows meanwhile is found again as it was left.
  useEffect(() => {
    if (!held) return
    memory?.keep(foldKey(scope, viewId, 'chart'), held.chart)
    memory?.keep(foldKey(scope, viewId, 'outline'), held.outline)
  }, [memory, scope, viewId, held])

  /** Reads the folds as they are by then, since one press may change them several times. */
  const change = (changed: (now: Folds) => Partial<Folds>) =>
    hold((before) => {
      const now = before ?? folds
      const next = { ...now, ...changed(now) }
      return next.chart === now.chart && next.outline === now.outline ? before : next
    })
  /** Opens what hides a unit, and in the parts named the unit too. */
  const show = (id: string, ...openIn: readonly Part[]) => {
    const way = wayTo(chart.roots, id).map((unit) => unit.id)
    change((now) => {
      const openedIn = (part: Part) => opened(now[part], openIn.includes(part) ? way : way.slice(0, -1))
      return { chart: openedIn('chart'), outline: openedIn('outline') }
    })
  }
  return {
    ...folds,
    toggle: (part: Part, id: string) => change((now) => ({ [part]: toggled(now[part], id) })),
    /** What was folded as a level was last chosen: another drawing each time. */
    levelled,
    setLevel(level: ChartLevel) {
      const next = foldedAtLevel(chart, level)
      change(() => ({ chart: next }))
      setLevelled(next)
    },
    show,
  }
}
