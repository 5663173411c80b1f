import type { ToolFamily } from '../toolSpec.ts'

export const topicTools = {} satisfies ToolFamily
