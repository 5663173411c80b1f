import type { CommandTable } from '../commands/command.ts'

export const RELATION_COMMANDS: CommandTable = {}
