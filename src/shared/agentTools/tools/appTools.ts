import type { ToolFamily } from '../toolSpec.ts'

export const appTools = {} satisfies ToolFamily
