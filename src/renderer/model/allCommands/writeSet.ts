import type { Command } from '../commands/command.ts'
import { EVERYTHING } from '../commands/writeKeys.ts'
import { isPlainRecord } from '../lists/plainData.ts'
import { COMMANDS, isReadable, rowOf } from './commandTables.ts'

/** All that a command claims. One that this build cannot read may touch anything. */
export function writeSet(command: Command): ReadonlySet<string> {
  return new Set(writesOf(command))
}

function writesOf(command: Command): readonly string[] {
  if (!isPlainRecord(command)) return [EVERYTHING]
  if ((command.type === 'transaction' || command.type === 'restore') && Array.isArray(command.commands)) {
    return command.commands.flatMap(writesOf)
  }
  const row = rowOf(COMMANDS, command.type)
  return row && isReadable(row, command) ? row.writes(command) : [EVERYTHING]
}
