import type { ToolFamily } from '../toolSpec.ts'

export const buildingBlockTools = {} satisfies ToolFamily
