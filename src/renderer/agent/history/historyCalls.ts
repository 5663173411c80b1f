import type { Calls } from '../calls/call.ts'

export const historyCalls = {} satisfies Calls
