import { useMemo } from 'react'

import { peopleMoveSteps, type PersonMoved } from '#renderer/model/organisation/peopleMoveSteps.ts'
import { indexedModel } from '#renderer/model/repositories/indexedModel.ts'
import { organisationHere } from '#renderer/model/treeIndex/organisationHere.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

/** The organisation from the open scope, with the steps that people's moves take in it. */
export function useMoveFacts() {
  const scope = useScopeUp()
  const { model } = useScopeSession()
  const { index } = useParts().tree
  const { canonical } = usePersonNames()
  const at = useMemo(() => organisationHere(index, scope, indexedModel(model)), [index, scope, model])
  return {
    organisation: at.organisation,
    stepsOf: (rows: readonly PersonMoved[]) =>
      peopleMoveSteps(rows, {
        scopeOfAssignment: at.assignmentAt,
        scopeOfUnit: (unitId) => at.unitAt(unitId)?.scope,
        canonical,
      }),
  }
}
