import type { CommandTable } from '../commands/command.ts'

export const EVALUATION_COMMANDS: CommandTable = {}
