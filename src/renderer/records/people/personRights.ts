import type { PeopleAction } from '#renderer/model/people/peopleAction.ts'

interface GuardedRegister {
  readonly readOnly: boolean
  readonly may?: ((action: PeopleAction, person?: string) => boolean) | undefined
}

/** Whether a control is offered. The source tests every change itself. */
export function mayDo(register: GuardedRegister, action: PeopleAction, person?: string): boolean {
  return !register.readOnly && (register.may?.(action, person) ?? true)
}

export function mayMerge(register: GuardedRegister, one: string, other: string): boolean {
  return mayDo(register, 'merge', one) && mayDo(register, 'merge', other)
}

interface ManagedRegister extends GuardedRegister {
  readonly managesBoth?: ((one: string, other: string) => boolean) | undefined
}

/** Whether somebody may say that two entries are two people. */
export function mayAnswer(register: ManagedRegister, one: string, other: string): boolean {
  return !register.readOnly && (mayMerge(register, one, other) || register.managesBoth?.(one, other) === true)
}
