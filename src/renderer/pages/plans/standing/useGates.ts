import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { PlanGateItem } from '#renderer/model/plans/planGate.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { usePlan } from '../planContext.ts'
import { useKnownDecisions } from '../useKnownDecisions.ts'
import { gatesFor } from './gatesFor.ts'
import { planGateHint } from './planGateHint.ts'

/** The gates of the open plan as all of it stands now, and what their items say. */
export function useGates() {
  const { t } = useStrings()
  const nameOfScope = useScopeNames()
  const { plan } = usePlan()
  const { model } = useScopeSession()
  const { todayDay: today, tree } = useParts()
  const decisions = useKnownDecisions()
  const { index } = tree
  return useMemo(() => {
    const reading = { model, decisions, today, index }
    return {
      gates: gatesFor(plan, reading),
      hintOf: (item: PlanGateItem, isMet: boolean) =>
        planGateHint(item, isMet, { ...reading, plan, t, nameOfScope }),
    }
  }, [plan, model, decisions, today, index, nameOfScope, t])
}
