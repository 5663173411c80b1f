import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import { STATUS_LABEL } from '#renderer/model/decisions/decisionStatus.ts'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import { elementsWithRole } from '#renderer/model/plans/planElements.ts'
import type { PlanGateItem } from '#renderer/model/plans/planGate.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { stateInSentence } from '#shared/words/labelForms.ts'

import type { HeadRow, PlanSection } from '../planContext.ts'
import { gateElement, type GateReading } from './gatesFor.ts'

interface ItemWords {
  readonly label: string
  /** The rule that it checks. */
  readonly rule: string
  /** Where it is answered. */
  readonly way: HeadRow | PlanSection
}

export const PLAN_GATE_ITEM: { readonly [item in PlanGateItem]: ItemWords } = {
  window: { label: 'plan.gate.window', rule: 'plan.gateHint.window', way: 'window' },
  owner: { label: 'plan.gate.owner', rule: 'plan.gateHint.owner', way: 'owner' },
  names: { label: 'plan.gate.names', rule: 'plan.gateHint.names', way: 'changes' },
  decisions: { label: 'plan.gate.decisions', rule: 'plan.gateHint.decisions', way: 'restsOn' },
  started: { label: 'plan.gate.started', rule: 'plan.gateHint.started', way: 'window' },
  introducedLive: {
    label: 'plan.gate.introducedLive',
    rule: 'plan.gateHint.introducedLive',
    way: 'changes',
  },
  retiredDated: { label: 'plan.gate.retiredDated', rule: 'plan.gateHint.retiredDated', way: 'changes' },
  interfacesPorted: {
    label: 'plan.gate.interfacesPorted',
    rule: 'plan.gateHint.interfacesPorted',
    way: 'interfaces',
  },
}

interface HintReading extends GateReading {
  readonly plan: Transition
  readonly t: Translate
  nameOfScope(path: string): string
}

/** The rule of a gate item, and what is still missing for it. */
export function planGateHint(item: PlanGateItem, isMet: boolean, reading: HintReading): string {
  const rule = reading.t(PLAN_GATE_ITEM[item].rule)
  return isMet ? rule : [rule, ...missing(item, reading)].join(' ')
}

function missing(item: PlanGateItem, reading: HintReading): readonly string[] {
  switch (item) {
    case 'decisions':
      return decisionsOpen(reading)
    case 'introducedLive':
      return undated(reading, 'introduces', 'live')
    case 'retiredDated':
      return undated(reading, 'retires', 'retired')
    default:
      return []
  }
}

function decisionsOpen({ plan, decisions, t }: HintReading): readonly string[] {
  const known = recordsById(decisions)
  const found = plan.decisions.flatMap((id) => known.get(id) ?? [])
  const open = found.filter(({ status }) => status !== 'accepted')
  const names = open.map(({ number, title, status }) =>
    t('plan.gateHint.withStatus', {
      name: `${formatAdrNumber(number)} ${title}`,
      status: stateInSentence(t(STATUS_LABEL[status])),
    }),
  )
  return [
    ...(names.length > 0 ? [t('plan.gateHint.notAccepted', { names: names.join(', ') })] : []),
    ...(found.length < plan.decisions.length ? [t('plan.gateHint.gone')] : []),
  ]
}

function undated(
  { plan, model, index, t, nameOfScope }: HintReading,
  role: 'introduces' | 'retires',
  phase: 'live' | 'retired',
): readonly string[] {
  const held = recordsById(model.elements)
  const ids = elementsWithRole(plan, role)
  const found = ids.flatMap((id) => held.get(id) ?? [])
  const open = found.filter((element) => !isDay(gateElement(element, index)?.lifecycleDates?.[phase]))
  const here = open.filter((element) => !isStandIn(element)).map(({ name }) => name)
  const elsewhere = open.filter(isStandIn).map(({ id, name }) => {
    const master = index.lookup(id)?.master
    return master === undefined ? name : t('plan.gateHint.inScope', { name, scope: nameOfScope(master) })
  })
  const standIns = role === 'introduces' ? 'plan.gateHint.standInLive' : 'plan.gateHint.standInGone'
  return [
    ...(here.length > 0 ? [t('plan.gateHint.undated', { names: here.join(', ') })] : []),
    ...(elsewhere.length > 0 ? [t(standIns, { names: elsewhere.join(', ') })] : []),
    ...(found.length < ids.length ? [t('plan.gateHint.gone')] : []),
  ]
}
