import type { CommandTable } from '../commands/command.ts'

export const ELEMENT_COMMANDS: CommandTable = {}
