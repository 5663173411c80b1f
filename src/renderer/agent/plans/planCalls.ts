import type { Calls } from '../calls/call.ts'

export const planCalls = {} satisfies Calls
