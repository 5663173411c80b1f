import type { CommandTable } from '../commands/command.ts'

export const GROUP_COMMANDS: CommandTable = {}
