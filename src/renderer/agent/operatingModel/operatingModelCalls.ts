import type { Calls } from '../calls/call.ts'

export const operatingModelCalls = {} satisfies Calls
