import { type Command, transaction } from '../commands/command.ts'
import type { Model } from '../kinds/workingModel.ts'
import { apply } from './applyCommand.ts'
import { commandOver } from './commandOver.ts'
import { idsNumberedBy, numbersApart } from './numbersApart.ts'
import { replacedIn } from './replaced.ts'

interface Made {
  readonly command: Command
}

/** Steps that were made one after another, the first of them on `began`, as they land on what others have written since. */
export function stepsOver<Step extends Made>(
  steps: readonly Step[],
  began: Model,
  now: Model,
): readonly Step[] {
  const commands = steps.map(({ command }) => command)
  const replaced = replacedIn(began, commands)
  return steps.map((step) => ({ ...step, command: commandOver(step.command, replaced, now).command }))
}

/** Those that do not fit are left out. Where all fit, they are made at once, which is much faster. */
export function modelAfter(model: Model, steps: readonly Made[]): Model {
  const whole = apply(model, transaction(steps.map(({ command }) => command)))
  if (whole.ok) return whole.model
  return steps.reduce((before, { command }) => {
    const answer = apply(before, command)
    return answer.ok ? answer.model : before
  }, model)
}

/** What parts the numbers of records that steps add to a model from those that others gave. */
export function numbersAfter(model: Model, steps: readonly Made[]): readonly Command[] {
  const added = steps.flatMap(({ command }) => idsNumberedBy(command))
  return numbersApart(modelAfter(model, steps), new Set(added))
}
