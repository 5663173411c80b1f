import type { CommandTable } from '../commands/command.ts'

export const MEMBER_COMMANDS: CommandTable = {}
