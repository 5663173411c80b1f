import { createContext, use } from 'react'

import type { useAnalysisForms } from './forms/useAnalysisForms.ts'
import type { StagePlace } from './opening/useOpening.ts'
import type { LookedAt } from './useStageView.ts'

/** Where the person stands on the page: at which stage, at what of it they look, and what they write. */
interface StageUp {
  readonly opening: StagePlace
  readonly looked: LookedAt
  readonly forms: ReturnType<typeof useAnalysisForms>
}

export const StageContext = createContext<StageUp | undefined>(undefined)

export function useStage(): StageUp {
  const stage = use(StageContext)
  if (!stage) throw new Error('no stage of the analysis is around this part of the screen')
  return stage
}
