import { type AgentAnswer, refused } from '#shared/agentTools/agentAnswer.ts'
import { oneByOne } from '#shared/oneByOne.ts'

import type { AgentWindow } from '../session/toolView.ts'

const inTurn = oneByOne()

/**
 * Has calls that move what the person sees follow one another: agents send several at once, and each would take away
 * the view that another still draws. Those that wait when the person stops the agent are passed over.
 */
export function screenTurn({ shell }: AgentWindow, move: () => Promise<AgentAnswer>): Promise<AgentAnswer> {
  let isStopped = false
  const leave = shell?.driving.onStop(() => (isStopped = true))
  return inTurn(async () => (isStopped ? refused('agent.stopped') : move())).finally(leave)
}
