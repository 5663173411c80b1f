import type { Transition } from '#renderer/model/plans/transition.ts'

/** The plans that touch an element. */
export function transitionsForElement(
  plans: readonly Transition[],
  elementId: string,
): readonly Transition[] {
  return plans.filter(({ elements }) => elements.some((planned) => planned.elementId === elementId))
}

export function transitionLabel({ number }: Pick<Transition, 'number'>): string {
  return `TR-${String(number).padStart(4, '0')}`
}
