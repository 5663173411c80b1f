import type { ToolFamily } from '../toolSpec.ts'

export const observationTools = {} satisfies ToolFamily
