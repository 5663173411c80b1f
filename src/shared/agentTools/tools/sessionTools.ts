import type { ToolFamily } from '../toolSpec.ts'

export const sessionTools = {} satisfies ToolFamily
