import type { ToolFamily } from '../toolSpec.ts'

export const decisionTools = {} satisfies ToolFamily
