import type { Calls } from '../calls/call.ts'

export const principleCalls = {} satisfies Calls
