import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { fromArrays, type StoredModel } from '#renderer/model/kinds/workingModel.ts'

/** The session of an open scope without a screen. It refuses every command while it is `closed`. */
export function openSession(model: StoredModel) {
  let now = fromArrays(model)
  const dispatched: Command[] = []
  return {
    dispatched,
    closed: false,
    indexed: () => now,
    dispatch(command: Command) {
      const answer = apply(now, command, { guarded: true })
      if (this.closed || !answer.ok) return undefined
      now = answer.model
      dispatched.push(command)
      return now
    },
  }
}
