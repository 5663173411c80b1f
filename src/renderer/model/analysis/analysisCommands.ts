import type { CommandTable } from '../commands/command.ts'

export const ANALYSIS_COMMANDS: CommandTable = {}
