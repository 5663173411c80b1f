import type { ToolFamily } from '../toolSpec.ts'

export const commentTools = {} satisfies ToolFamily
