import type { Calls } from '../calls/call.ts'

export const scopeReads = {} satisfies Calls
