import type { Calls } from '../calls/call.ts'

export const treeReads = {} satisfies Calls
