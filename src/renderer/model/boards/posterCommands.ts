import type { CommandTable } from '../commands/command.ts'

export const POSTER_COMMANDS: CommandTable = {}
