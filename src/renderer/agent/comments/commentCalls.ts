import type { Calls } from '../calls/call.ts'

export const commentCalls = {} satisfies Calls
