import type { CommandTable } from '../commands/command.ts'

export const CITATION_COMMANDS: CommandTable = {}
