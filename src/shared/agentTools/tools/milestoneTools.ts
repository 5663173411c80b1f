import type { ToolFamily } from '../toolSpec.ts'

export const milestoneTools = {} satisfies ToolFamily
