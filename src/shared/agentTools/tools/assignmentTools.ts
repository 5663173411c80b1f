import type { ToolFamily } from '../toolSpec.ts'

export const assignmentTools = {} satisfies ToolFamily
