import { type Command, type StepFields, transaction } from '#renderer/model/commands/command.ts'

import type { ModelSession } from './modelSession/modelSession.ts'

/** Makes changes that belong together one step. Answers whether they stand, also where there was nothing to change. */
export function landStep(
  { dispatch }: Pick<ModelSession, 'dispatch'>,
  commands: readonly Command[],
  step: StepFields = {},
): boolean {
  const [only] = commands
  if (!only) return true
  return dispatch(commands.length === 1 ? { ...only, ...step } : transaction(commands, step)) !== undefined
}
