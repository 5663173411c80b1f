import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { NextStep } from '#renderer/kit/recordPage/NextStep.tsx'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import { openPlanItems } from '#renderer/model/plans/planGate.ts'
import { PLAN_STATUS_LABEL, statusPatch } from '#renderer/model/plans/planStatus.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { usePlan } from '../planContext.ts'
import { PLAN_GATE_ITEM } from './planGateHint.ts'
import { useGates } from './useGates.ts'

/** Offers the move forward, and counts what keeps the plan from it. */
export function PlanNext() {
  const { t } = useStrings()
  const { todayDay: today } = useParts()
  const { plan, set, goTo } = usePlan()
  const { gates, hintOf } = useGates()
  const [gate] = gates
  if (!gate) return null

  const open = openPlanItems(gate)
  const status = t(PLAN_STATUS_LABEL[gate.to])
  const holds =
    open.length > 0
      ? t(open.length === 1 ? 'plan.holdsOne' : 'plan.holds', { count: open.length, status })
      : undefined
  return (
    <NextStep
      question={
        holds === undefined ? (
          t('plan.ready', { status })
        ) : (
          <MenuButton
            variant="quiet"
            label={holds}
            items={open.map((item) => ({
              label: t(PLAN_GATE_ITEM[item].label),
              hint: hintOf(item, false),
              onSelect: () => goTo(PLAN_GATE_ITEM[item].way),
            }))}
          />
        )
      }
      actions={[
        {
          label: t('plan.moveTo', { status }),
          primary: true,
          refused: holds,
          onPress: () => void set(statusPatch(plan, gate.to, today)),
        },
      ]}
    />
  )
}
