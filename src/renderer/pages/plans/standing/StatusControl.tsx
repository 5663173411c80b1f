import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import type { MenuAct } from '#renderer/kit/surfaces/menuEntries.ts'
import type { TransitionStatus } from '#renderer/model/kinds/transition.ts'
import { openPlanItems } from '#renderer/model/plans/planGate.ts'
import { PLAN_STATUS_LABEL, statusPatch, transitionsFrom } from '#renderer/model/plans/planStatus.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { PLAN_STATUSES } from '#shared/vocabulary.ts'

import { usePlan } from '../planContext.ts'
import { PLAN_GATE_ITEM } from './planGateHint.ts'
import { useGates } from './useGates.ts'

/** The status of a plan, and where it may go next, each with what still keeps it from there. */
export function StatusControl() {
  const { t } = useStrings()
  const { todayDay: today } = useParts()
  const { plan, mayWrite, set, goTo } = usePlan()
  const { gates, hintOf } = useGates()
  const { status } = plan
  const label = t(PLAN_STATUS_LABEL[status])
  if (!mayWrite) return <span data-guide="plan.status">{label}</span>

  const entry = (to: TransitionStatus): MenuAct => {
    const gate = gates.find((each) => each.to === to)
    const isHeld = openPlanItems(gate).length > 0
    return {
      label: t(PLAN_STATUS_LABEL[to]),
      checked: to === status,
      radio: true,
      final: to === 'abandoned',
      ...(isHeld && {
        refused: t('plan.statusNot'),
        holds: gate?.items.map(({ item, ok }) => ({
          label: t(PLAN_GATE_ITEM[item].label),
          ok,
          hint: hintOf(item, ok),
          ...(!ok && { onSelect: () => goTo(PLAN_GATE_ITEM[item].way) }),
        })),
      }),
      onSelect: () => {
        if (to !== status) set(statusPatch(plan, to, today))
      },
    }
  }
  const offered = PLAN_STATUSES.filter((to) => to === status || transitionsFrom(status).includes(to))
  return (
    <MenuButton
      data-told=""
      label={label}
      menuLabel={t('roadmap.status')}
      items={offered.map(entry)}
      data-guide="plan.status"
    />
  )
}
