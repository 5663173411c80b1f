import { stepWords } from '#renderer/model/history/stepWords.ts'
import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'

import type { AgentSession, PastStep } from '../session/agentSession.ts'

/** The steps of this opening of the scope, the newest first. */
export function listActivity(_args: unknown, session: AgentSession): AgentAnswer {
  const steps = session.history().toReversed()
  return json({
    revision: session.revision(),
    total: steps.length,
    steps: steps.map((step) => ({
      at: new Date(step.at).toISOString(),
      by: takenBy(step),
      via: step.via,
      what: stepWords(step.summary, session.translate),
      ...step.summary,
      commands: step.commands.length,
    })),
  })
}

function takenBy({ origin, by }: PastStep): string {
  if (origin === 'agent') return 'agent'
  return origin === 'remote' ? by || 'another author' : 'person'
}
