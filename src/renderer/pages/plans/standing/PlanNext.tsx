import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { NextStep } from '#renderer/kit/recordPage/NextStep.tsx'
import { openPlanItems } from '#renderer/model/plans/planGate.ts'
import { PLAN_STATUS_LABEL, statusPatch } from '#renderer/model/plans/planStatus.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { usePlan } from '../planContext.ts'
import { useGates } from './useGates.ts'

/** Offers the move forward, and counts what keeps the plan from it. */
export function PlanNext() {
  const { t } = useStrings()
  const { todayDay: today } = useParts()
  const { plan, set } = usePlan()
  const [gate] = useGates().gates
  if (!gate) return null

  const open = openPlanItems(gate)
  const status = t(PLAN_STATUS_LABEL[gate.to])
  const question =
    open.length === 0
      ? t('plan.ready', { status })
      : t(open.length === 1 ? 'plan.holdsOne' : 'plan.holds', { count: open.length, status })
  return (
    <NextStep
      inline
      question={question}
      holds={open.map(() => ({}))}
      actions={[
        {
          label: t('plan.moveTo', { status }),
          primary: true,
          held: true,
          onPress: () => void set(statusPatch(plan, gate.to, today)),
        },
      ]}
    />
  )
}
