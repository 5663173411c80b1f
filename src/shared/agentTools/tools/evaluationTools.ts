import type { ToolFamily } from '../toolSpec.ts'

export const evaluationTools = {} satisfies ToolFamily
