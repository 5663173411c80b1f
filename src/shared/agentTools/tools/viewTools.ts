import type { ToolFamily } from '../toolSpec.ts'

export const viewTools = {} satisfies ToolFamily
