import type { ToolFamily } from '../toolSpec.ts'

export const registerTools = {} satisfies ToolFamily
