import type { Calls } from '../calls/call.ts'

export const screenCalls = {} satisfies Calls
