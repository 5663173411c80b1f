import type { Calls } from '../calls/call.ts'

export const observationCalls = {} satisfies Calls
