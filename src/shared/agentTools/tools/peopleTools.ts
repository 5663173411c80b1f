import type { ToolFamily } from '../toolSpec.ts'

export const peopleTools = {} satisfies ToolFamily
