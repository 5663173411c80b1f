import type { ToolFamily } from '../toolSpec.ts'

export const planTools = {} satisfies ToolFamily
