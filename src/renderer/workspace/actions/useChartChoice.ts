import { type RefObject, useRef, useState } from 'react'

/** What a chart and the inspector beside it share. */
export interface ChartChoice {
  /** The assignment chosen on the chart. */
  chosenOn(viewId: string): string | undefined
  choose(viewId: string, assignmentId?: string): void
  /** The latest request to go to a unit that a chart has answered. */
  readonly answered: number | undefined
  answer(nonce: number): void
  /** Filled by the chart that is up: asks where a unit is to move. */
  readonly askMove: RefObject<((unitId: string) => void) | undefined>
}

export function useChartChoice(): ChartChoice {
  const [chosen, setChosen] = useState<{ readonly view: string; readonly assignment: string }>()
  const [answered, answer] = useState<number>()
  const askMove = useRef<((unitId: string) => void) | undefined>(undefined)
  return {
    chosenOn: (viewId) => (chosen?.view === viewId ? chosen.assignment : undefined),
    choose: (view, assignment) =>
      setChosen((held) => {
        if (assignment !== undefined) return { view, assignment }
        return held?.view === view ? undefined : held
      }),
    answered,
    answer,
    askMove,
  }
}
