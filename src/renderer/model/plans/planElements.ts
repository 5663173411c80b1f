import type { PlanRole, Transition } from '../kinds/transition.ts'

/** The ids of what a plan names in one of these roles, in the plan's order. */
export function elementsWithRole(
  { elements }: Pick<Transition, 'elements'>,
  ...roles: readonly PlanRole[]
): string[] {
  return elements.filter(({ role }) => roles.includes(role)).map(({ elementId }) => elementId)
}

export function transitionsForElement(plans: readonly Transition[], elementId: string): Transition[] {
  return plans.filter(({ elements }) => elements.some((planned) => planned.elementId === elementId))
}
