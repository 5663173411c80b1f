import type { PeopleAction } from '#renderer/model/people/peopleAction.ts'

interface GuardedRegister {
  readonly readOnly: boolean
  readonly may?: ((action: PeopleAction, person?: string) => boolean) | undefined
}

/** Whether a control is offered. The source tests every change itself. */
export function mayDo(register: GuardedRegister, action: PeopleAction, person?: string): boolean {
  return !register.readOnly && (register.may?.(action, person) ?? true)
}
