import type { ToolFamily } from '../toolSpec.ts'

export const relationTools = {} satisfies ToolFamily
