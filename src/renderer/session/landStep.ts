import { type Command, type StepFields, oneCommand } from '#renderer/model/commands/command.ts'

import type { ModelSession } from './modelSession/modelSession.ts'

/** Makes changes that belong together one step. Answers whether they stand, also where there was nothing to change. */
export function landStep(
  { dispatch }: Pick<ModelSession, 'dispatch'>,
  commands: readonly Command[],
  step: StepFields = {},
): boolean {
  return commands.length === 0 || dispatch(oneCommand(commands, step)) !== undefined
}
