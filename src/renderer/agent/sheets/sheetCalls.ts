/*
 * Holds a table of sheet calls that is empty and checked against Calls.
 */
import type { Calls } from '../calls/call.ts'

export const sheetCalls = {} satisfies Calls
