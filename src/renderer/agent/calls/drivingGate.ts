import { type AgentAnswer, type AgentRequest, refused } from '#shared/agentTools/agentAnswer.ts'
import { toolSpec } from '#shared/agentTools/toolList.ts'

import type { Driving } from '../session/driving.ts'
import { NO_SOURCE } from '../session/noSource.ts'
import type { AgentWindow } from '../session/toolView.ts'
import { callOf } from './callTable.ts'

/**
 * Lets a call through that changes or moves anything: only while the person has not stopped the agent, and with the
 * banner up that lets them.
 */
export async function throughGate(
  { tool }: Pick<AgentRequest, 'tool'>,
  { session, shell }: AgentWindow,
  answer: () => Promise<AgentAnswer>,
): Promise<AgentAnswer> {
  // What a script tries changes nothing. What it lands comes through here as a call of its own.
  if (!shell || session?.inScript || !drives(tool)) return answer()
  if (shell.sourceNeeded()) return refused('agent.noProject', NO_SOURCE)
  if (!session && needsScope(tool)) return answer()

  const refusal = shell.driving.admit(tool, shell.client())
  return refusal ? refused(refusal) : untilStopped(shell.driving, answer())
}

function drives(tool: string): boolean {
  const tier = toolSpec(tool)?.tier
  return tier !== undefined && tier !== 'read' && tool !== 'diagram.inspect'
}

/** Such a call is refused anyway while no scope is open, and puts no banner up. */
function needsScope(tool: string): boolean {
  const call = callOf(tool)
  return !call || !('anywhere' in call)
}

/** A write that a store has begun is not called back, so the agent may not take it for undone. */
const STOPPED =
  'the person stopped the session while this call was running; a change that it had begun may still have landed, so read again before you say what was done'

/** Answers at once when the person presses Stop; what is under way then ends unheard. */
function untilStopped(driving: Driving, answer: Promise<AgentAnswer>): Promise<AgentAnswer> {
  return new Promise((resolve, reject) => {
    const leave = driving.onStop(() => resolve(refused('agent.stopped', STOPPED)))
    answer.then(resolve, reject).finally(leave)
  })
}
