import type { CommandTable } from '../commands/command.ts'

export const COMMENT_COMMANDS: CommandTable = {}
