import type { ToolFamily } from '../toolSpec.ts'

export const principleTools = {} satisfies ToolFamily
