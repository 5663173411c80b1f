import { useMemo } from 'react'

import type { ScopeAnalysis } from '#renderer/model/analysis/analysisWork.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useReader } from '../readers/readerContext.ts'
import { nearestScopes } from './nearestScopes.ts'

/** What every scope found out: the open one first, as it stands now, then the nearest. */
export function useEveryAnalysis(): readonly ScopeAnalysis[] {
  const { here, work } = useReader()
  const { model } = useScopeSession()
  const { index } = useParts().tree
  const { comments, citations } = model
  return useMemo(() => {
    const held = new Map(index.analyses().map((analysis) => [analysis.scope, analysis]))
    const others = nearestScopes(index.scopes(), here).filter((path) => path !== here)
    return [
      { ...work, comments: comments ?? [], citations: citations ?? [] },
      ...others.map(
        (scope) => held.get(scope) ?? { scope, observations: [], causes: [], solutions: [], experiments: [] },
      ),
    ]
  }, [here, work, comments, citations, index])
}
