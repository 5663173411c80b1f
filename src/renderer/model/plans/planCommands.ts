import type { CommandTable } from '../commands/command.ts'

export const PLAN_COMMANDS: CommandTable = {}
