import type { Calls } from '../calls/call.ts'

export const scopeCalls = {} satisfies Calls
