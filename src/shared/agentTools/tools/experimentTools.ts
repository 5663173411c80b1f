import type { ToolFamily } from '../toolSpec.ts'

export const experimentTools = {} satisfies ToolFamily
