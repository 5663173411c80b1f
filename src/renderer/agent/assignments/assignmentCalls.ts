import type { Calls } from '../calls/call.ts'

export const assignmentCalls = {} satisfies Calls
