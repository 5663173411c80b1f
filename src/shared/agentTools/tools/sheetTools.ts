import type { ToolFamily } from '../toolSpec.ts'

export const sheetTools = {} satisfies ToolFamily
