import type { Calls } from '../calls/call.ts'

export const imageCalls = {} satisfies Calls
