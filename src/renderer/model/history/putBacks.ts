import { apply } from '../allCommands/applyCommand.ts'
import type { Command } from '../commands/command.ts'
import type { Model } from '../kinds/workingModel.ts'

/** Commands that put things back, each worked out against the model that those before it leave. */
export interface PutBacks {
  readonly commands: readonly Command[]
  model(): Model
  /** What no longer finds its place is left out. */
  add(commands: readonly Command[]): void
}

export function putBacks(now: Model): PutBacks {
  const added: Command[] = []
  let model = now

  function add(commands: readonly Command[]): void {
    const answer = apply(model, { type: 'restore', commands })
    if (!answer.ok) {
      if (commands.length > 1) for (const command of commands) add([command])
      return
    }
    if (answer.model === model) return
    model = answer.model
    added.push(...commands)
  }
  return { commands: added, model: () => model, add }
}
