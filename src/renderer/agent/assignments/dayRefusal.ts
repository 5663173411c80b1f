import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { AgentRefusal } from '#shared/agentTools/agentAnswer.ts'

import { wrong } from '../writes/wrong.ts'

/** Refuses what is no day. An empty text is none: it would take away the day on which somebody begins. */
export function dayRefusal(said: {
  readonly [End in 'from' | 'until']?: string | null | undefined
}): AgentRefusal | undefined {
  const bad = (['from', 'until'] as const).find((end) => said[end] !== undefined && !isDay(said[end]))
  return bad && wrong(`"${bad}" must be yyyy-mm-dd`)
}
