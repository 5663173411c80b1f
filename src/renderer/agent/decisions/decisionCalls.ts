import type { Calls } from '../calls/call.ts'

export const decisionCalls = {} satisfies Calls
