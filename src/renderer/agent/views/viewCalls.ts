import type { Calls } from '../calls/call.ts'

export const viewCalls = {} satisfies Calls
