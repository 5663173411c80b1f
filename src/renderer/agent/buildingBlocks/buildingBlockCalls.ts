/*
 * Gathers the evaluation calls and block.update into one table of calls.
 */
import type { Calls } from '../calls/call.ts'
import { evaluationCalls } from './evaluationCalls.ts'
import { updateBlock } from './updateBlock.ts'

export const buildingBlockCalls = {
  ...evaluationCalls,
  'block.update': { change: updateBlock },
} satisfies Calls
