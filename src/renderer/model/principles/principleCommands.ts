import type { CommandTable } from '../commands/command.ts'

export const PRINCIPLE_COMMANDS: CommandTable = {}
