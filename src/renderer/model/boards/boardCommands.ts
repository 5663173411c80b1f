import type { CommandTable } from '../commands/command.ts'

export const DIAGRAM_COMMANDS: CommandTable = {}
