import { useMemo } from 'react'

import { ObservationsPage } from '#renderer/lazyParts.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { NOT_YET } from '#shared/appCommands/notYet.ts'

import { useAnalysisActions } from '../actions/useAnalysisActions.ts'
import { useWorkspace } from '../workspaceParts.ts'

/** What was seen in the open scope, and what follows from it. */
export function ObservationsHost() {
  const { changeAcross, changeBelow, project, readOnly, scopeLabel } = useWorkspace()
  const { onDecideSolution, onStartSolutionPlan } = useAnalysisActions()
  const { go } = useParts().moves
  const opens = useMemo(() => {
    const open = (page: string) =>
      NOT_YET.has(page) ? undefined : (id: string) => go({ page, id }, { over: true })
    const [openDecision, openPlan] = [open('decisions'), open('plan')]
    const leading =
      (make: (solution: string) => string | undefined, show?: (id: string) => void) => (solution: string) => {
        const made = make(solution)
        if (made !== undefined) show?.(made)
      }
    return {
      ...(openDecision && { openDecision }),
      ...(openPlan && { openPlan }),
      ...(!readOnly && {
        onDecide: leading(onDecideSolution, openDecision),
        onStartPlan: leading(onStartSolutionPlan, openPlan),
      }),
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
