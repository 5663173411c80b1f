import type { Calls } from '../calls/call.ts'

export const analysisReads = {} satisfies Calls
