import type { Calls } from '../calls/call.ts'

export const buildingBlockCalls = {} satisfies Calls
