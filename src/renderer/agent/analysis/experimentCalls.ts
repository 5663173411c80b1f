import type { Calls } from '../calls/call.ts'

export const experimentCalls = {} satisfies Calls
