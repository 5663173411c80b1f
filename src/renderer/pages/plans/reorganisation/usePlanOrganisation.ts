import { useMemo } from 'react'

import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { UnitMove } from '#renderer/model/kinds/transition.ts'
import { beforeAndAfter, planReorganisation } from '#renderer/model/organisation/planReorganisation.ts'
import { reorganisationRoots } from '#renderer/model/organisation/reorganisedTrees.ts'
import { unitNames } from '#renderer/model/organisation/unitNames.ts'
import { indexedModel } from '#renderer/model/repositories/indexedModel.ts'
import { organisationHere } from '#renderer/model/treeIndex/organisationHere.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { usePlan } from '../planContext.ts'

export type PlanOrganisation = ReturnType<typeof usePlanOrganisation>

/** The organisation as the open scope sees it, and what the open plan does to it. */
export function usePlanOrganisation() {
  const { plan } = usePlan()
  const scope = useScopeUp()
  const { model } = useScopeSession()
  const { index } = useParts().tree
  return useMemo(() => {
    const indexed = indexedModel(model)
    const at = organisationHere(index, scope, indexed)
    const { organisation } = at
    const reorganisation = planReorganisation(plan, organisation)
    const { introduces, retires, moves } = reorganisation
    const days = beforeAndAfter(reorganisation)
    return {
      at,
      organisation,
      reorganisation,
      /** Nothing where the plan changes nothing on a day. */
      days,
      /** Where the trees begin. A unit that moves to the top stands under none of the others. */
      roots: days
        ? [
            ...reorganisationRoots(organisation, reorganisation, days),
            ...[...introduces, ...retires, ...moves].map(({ unitId }) => unitId),
          ]
        : [],
      scope,
      indexed,
      /** Somebody has deleted the unit to which it leads, so that it moves nothing. */
      leadsNowhere: ({ parentId }: UnitMove) => parentId !== undefined && !at.unitAt(parentId),
      unitName: (id: string) => unitNames(organisation.units).get(id) ?? index.lookup(id)?.name ?? id,
      roleName: (id: string) => recordsById(organisation.roles).get(id)?.name ?? id,
    }
  }, [plan, scope, model, index])
}
