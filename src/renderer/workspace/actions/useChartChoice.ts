import { useState } from 'react'

type AskedMove = (unitId: string) => void

/** What a chart and the inspector beside it share. */
export interface ChartChoice {
  /** The assignment chosen on the chart. */
  chosenOn(viewId: string): string | undefined
  choose(viewId: string, assignmentId?: string): void
  /** Has the chart that is up ask where a unit is to move; answers whether there is one. */
  askMove(unitId: string): boolean
  /** The chart that is up takes what is asked; answers how to stop. */
  takeMoves(take: AskedMove): () => void
}

export function useChartChoice(): ChartChoice {
  const [chosen, setChosen] = useState<{ readonly view: string; readonly assignment: string }>()
  const [asking] = useState(movesAsked)
  return {
    chosenOn: (viewId) => (chosen?.view === viewId ? chosen.assignment : undefined),
    choose: (view, assignment) =>
      setChosen((held) => {
        if (assignment !== undefined) return { view, assignment }
        return held?.view === view ? undefined : held
      }),
    ...asking,
  }
}

function movesAsked(): Pick<ChartChoice, 'askMove' | 'takeMoves'> {
  let taking: AskedMove | undefined
  return {
    askMove(unitId) {
      taking?.(unitId)
      return taking !== undefined
    },
    takeMoves(take) {
      taking = take
      return () => {
        if (taking === take) taking = undefined
      }
    },
  }
}
