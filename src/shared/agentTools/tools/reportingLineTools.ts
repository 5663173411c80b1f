import type { ToolFamily } from '../toolSpec.ts'

export const reportingLineTools = {} satisfies ToolFamily
