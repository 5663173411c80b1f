import type { CommandTable } from '../commands/command.ts'

export const ROUTE_COMMANDS: CommandTable = {}
