import type { CommandTable } from '../commands/command.ts'

export const DECISION_COMMANDS: CommandTable = {}
