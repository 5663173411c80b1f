import { useMemo } from 'react'

import { liveObservations } from '#renderer/model/analysis/observationStates.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'

/** What the scopes below a home hold, for its summary. */
export interface TreeFindings {
  readonly initiatives: number
  readonly localObservations: number
}

export function useTreeFindings(index: TreeIndex, home: string): TreeFindings {
  return useMemo(() => {
    const observations = index
      .analysisBelow(home)
      .flatMap((analysis) => liveObservations(analysis.observations))
    return {
      initiatives: index.initiativesBelow(home).length,
      localObservations: observations.length,
    }
  }, [index, home])
}
