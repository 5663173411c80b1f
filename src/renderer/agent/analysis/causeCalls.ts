import type { Calls } from '../calls/call.ts'

export const causeCalls = {} satisfies Calls
