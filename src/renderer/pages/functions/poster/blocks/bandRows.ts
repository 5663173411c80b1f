import type { Element } from '#renderer/model/kinds/element.ts'
import type { SheetJourney } from '#renderer/model/sheets/journeyLanes.ts'

/** A phase as wide as the most steps that one lane has in it. */
export interface BandPhase {
  readonly element: Element
  /** Its place among all phases. */
  readonly at: number
  readonly weight: number
}

/** The phases of each row. The second begins once half of the common steps have their place. */
export function bandRowsOf({ phases, lanes }: SheetJourney, rows: 1 | 2): readonly (readonly BandPhase[])[] {
  const stepsIn = (at: number) => lanes.map(({ cells }) => cells[at]?.steps.length ?? 0)
  const all = phases.map((element, at) => ({ element, at, weight: Math.max(1, ...stepsIn(at)) }))
  const common = phases.map((_, at) => stepsIn(at)[0] ?? 0)
  const total = common.reduce((sum, steps) => sum + steps, 0)
  if (rows === 1 || total === 0) return [all]

  let placed = 0
  const second = common.findIndex((steps) => {
    if (placed * 2 >= total) return true
    placed += steps
    return false
  })
  return second < 0 ? [all] : [all.slice(0, second), all.slice(second)]
}
