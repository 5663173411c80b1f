import type { CommandTable } from '../commands/command.ts'

export const OPERATING_MODEL_COMMANDS: CommandTable = {}
