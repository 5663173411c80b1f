import type { Calls } from '../calls/call.ts'

export const peopleCalls = {} satisfies Calls
