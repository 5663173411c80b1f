import type { ToolFamily } from '../toolSpec.ts'

export const placementTools = {} satisfies ToolFamily
