import type { Decision } from '../kinds/decision.ts'
import type { Element } from '../kinds/element.ts'
import type { LifecycleDates } from '../kinds/lifecycle.ts'
import { personRefOf } from '../kinds/personReference.ts'
import { isDay } from '../kinds/storedDays.ts'
import type { Transition, TransitionStatus } from '../kinds/transition.ts'
import { elementsWithRole } from './planElements.ts'

export type PlanGateItem =
  | 'window'
  | 'owner'
  | 'names'
  | 'decisions'
  | 'started'
  | 'introducedLive'
  | 'retiredDated'
  | 'interfacesPorted'

/** What must hold before a plan moves on to a status. */
export interface PlanGate {
  readonly to: TransitionStatus
  readonly items: readonly { readonly item: PlanGateItem; readonly ok: boolean }[]
}

export interface PlanGateContext {
  readonly decisions: readonly Pick<Decision, 'id' | 'status'>[]
  /** Not every decision could be read, so one that is missing may well be accepted. */
  readonly partial?: boolean
  readonly today?: string
  /** The element with the dates of the scope that defines it. */
  element(id: string): Pick<Element, 'lifecycleDates'> | undefined
  /** How many interfaces of the plan have no day yet. */
  unported(): number
}

/** The gate of a move; nothing where the move has none. */
export function planGate(
  plan: Transition,
  to: TransitionStatus,
  context: PlanGateContext,
): PlanGate | undefined {
  const { today } = context
  const isDated = (phase: keyof LifecycleDates) => (id: string) =>
    isDay(context.element(id)?.lifecycleDates?.[phase])
  const gate = (...items: readonly (readonly [PlanGateItem, boolean])[]): PlanGate => ({
    to,
    items: items.map(([item, ok]) => ({ item, ok })),
  })

  switch (`${plan.status} ${to}`) {
    case 'draft agreed':
      return gate(...agreed(plan, context))
    case 'agreed running':
      return gate(
        ...agreed(plan, context),
        ...(today === undefined ? [] : [['started', isDay(plan.from) && plan.from <= today] as const]),
      )
    case 'running done':
      return gate(
        ['introducedLive', elementsWithRole(plan, 'introduces').every(isDated('live'))],
        ['retiredDated', elementsWithRole(plan, 'retires').every(isDated('retired'))],
        ['interfacesPorted', context.unported() === 0],
      )
    default:
      return undefined
  }
}

function agreed(
  { from, to, owner, elements, moves = [], decisions }: Transition,
  context: PlanGateContext,
): readonly (readonly [PlanGateItem, boolean])[] {
  const statuses = new Map(context.decisions.map(({ id, status }) => [id, status]))
  const isAccepted = (id: string) =>
    statuses.has(id) ? statuses.get(id) === 'accepted' : context.partial === true
  return [
    ['window', isDay(from) && isDay(to) && from <= to],
    ['owner', personRefOf(owner) !== undefined],
    ['names', elements.length + moves.length > 0],
    ['decisions', decisions.every(isAccepted)],
  ]
}

export function openPlanItems(gate: PlanGate | undefined): PlanGateItem[] {
  return gate?.items.flatMap(({ item, ok }) => (ok ? [] : [item])) ?? []
}
