import { useMemo } from 'react'

import { ObservationsPage } from '#renderer/lazyParts.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useAnalysisActions } from '../actions/useAnalysisActions.ts'
import { useWorkspace } from '../workspaceParts.ts'

/** What was seen in the open scope, and what follows from it. */
export function ObservationsHost() {
  const { changeAcross, changeBelow, project, readOnly, scopeLabel } = useWorkspace()
  const { onDecideSolution, onStartSolutionPlan } = useAnalysisActions()
  const { go } = useParts().moves
  const opens = useMemo(() => {
    if (readOnly) return {}
    const leading = (page: string, make: (solution: string) => string | undefined) => (solution: string) => {
      const id = make(solution)
      if (id !== undefined) go({ page, id }, { over: true })
    }
    return {
      onDecide: leading('decisions', onDecideSolution),
      onStartPlan: leading('plan', onStartSolutionPlan),
    }
  }, [readOnly, onDecideSolution, onStartSolutionPlan, go])
  return (
    <ObservationsPage
      scope={project.path}
      readOnly={readOnly}
      scopeLabel={scopeLabel}
      changeBelow={changeBelow}
      changeAcross={changeAcross}
      opens={opens}
    />
  )
}
