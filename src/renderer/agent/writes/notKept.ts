import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import type { ReadView } from '../session/toolView.ts'

/** Refuses an argument whose part of a record cannot be kept where this work is kept. */
export function notKept(
  { unkept }: Pick<ReadView, 'unkept'>,
  part: string,
  argument: string,
): AgentRefusal | undefined {
  const why = unkept(part)
  return why === undefined ? undefined : refused('agent.notKeptHere', `"${argument}": ${why}`)
}
