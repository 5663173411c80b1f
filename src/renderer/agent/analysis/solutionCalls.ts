import type { Calls } from '../calls/call.ts'

export const solutionCalls = {} satisfies Calls
