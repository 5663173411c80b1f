import type { Command } from '#renderer/model/commands/command.ts'
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'
import type { SessionStep } from '#renderer/shell/sources/scopeSession.ts'

/** Who gave an element its present name; nothing where it was the person here, or nobody. */
export function renamedBy(history: readonly SessionStep[], id: string): string | undefined {
  return history.findLast(({ commands }) => commands.some((command) => renames(command, id)))?.by
}

function renames(command: Command, id: string): boolean {
  const { type, commands, patch } = command
  if (Array.isArray(commands)) return (commands as readonly Command[]).some((each) => renames(each, id))
  return type === 'element.update' && command.id === id && isPlainRecord(patch) && 'name' in patch
}
