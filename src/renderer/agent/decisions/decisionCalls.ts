import type { Calls } from '../calls/call.ts'
import { citing } from '../principles/citing.ts'
import { moveDecision, removeDecision } from './moveDecision.ts'
import { proposeDecision } from './proposeDecision.ts'
import { updateDecision } from './updateDecision.ts'

export const decisionCalls = {
  'decision.propose': { change: citing('decision', proposeDecision) },
  'decision.remove': { change: removeDecision },
  'decision.transition': { change: moveDecision },
  'decision.update': { change: citing('decision', updateDecision) },
} satisfies Calls
