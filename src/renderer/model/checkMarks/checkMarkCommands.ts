import type { CommandTable } from '../commands/command.ts'

export const CHECK_MARK_COMMANDS: CommandTable = {}
