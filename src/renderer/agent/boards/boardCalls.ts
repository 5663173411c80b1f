import type { Calls } from '../calls/call.ts'

export const boardCalls = {} satisfies Calls
