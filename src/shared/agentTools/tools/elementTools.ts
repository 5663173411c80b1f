import type { ToolFamily } from '../toolSpec.ts'

export const elementTools = {} satisfies ToolFamily
