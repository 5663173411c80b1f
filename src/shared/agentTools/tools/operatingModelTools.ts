import type { ToolFamily } from '../toolSpec.ts'

export const operatingModelTools = {} satisfies ToolFamily
