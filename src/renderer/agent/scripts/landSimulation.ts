import { transaction } from '#renderer/model/commands/command.ts'
import { type AgentAnswer, json, refused } from '#shared/agentTools/agentAnswer.ts'

import { throughGate } from '../calls/drivingGate.ts'
import { dispatched, tried } from '../calls/landCommand.ts'
import { viewShown } from '../calls/viewShown.ts'
import type { AgentWindow } from '../session/toolView.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import type { Simulation } from './heldSimulations.ts'

/** Lands exactly what was tried, as one step, unless the scope has moved on since. */
export async function landSimulation(
  { scope, base, commands, writes, activeDiagramId }: Simulation,
  window: AgentWindow,
): Promise<AgentAnswer> {
  const { session } = window
  if (!session) return refused('agent.noProject')
  if (session.scope !== scope) {
    return refused('agent.scopeNotOpen', `${scopeSaid(scope)} is not the scope open in the app`)
  }
  const blocked = session.blocked?.()
  if (blocked) return refused(blocked)

  const now = session.revision()
  if (now !== base) {
    return refused(
      'agent.stale',
      `${scopeSaid(scope)} is at revision ${now}, and the simulation was tried at ${base}: simulate again`,
    )
  }

  return throughGate({ tool: 'batch' }, window, async () => {
    const command = transaction(commands)
    const after = tried(session.indexed(), command)
    if ('refusal' in after) return after
    const refusal = dispatched(command, { activeDiagramId, model: after.model }, session, window)
    if (refusal) return refusal
    await viewShown(activeDiagramId, session, window)
    return json({ landed: [{ scope, revision: session.revision(), writes }] })
  })
}
