import type { ToolFamily } from '../toolSpec.ts'

export const solutionTools = {} satisfies ToolFamily
