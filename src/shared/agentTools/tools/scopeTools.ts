import type { ToolFamily } from '../toolSpec.ts'

export const scopeTools = {} satisfies ToolFamily
