import type { ToolFamily } from '../toolSpec.ts'

export const causeTools = {} satisfies ToolFamily
