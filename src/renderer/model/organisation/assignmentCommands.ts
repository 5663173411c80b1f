import type { CommandTable } from '../commands/command.ts'

export const ASSIGNMENT_COMMANDS: CommandTable = {}
