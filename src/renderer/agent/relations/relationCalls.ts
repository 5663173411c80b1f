import type { Calls } from '../calls/call.ts'

export const relationCalls = {} satisfies Calls
