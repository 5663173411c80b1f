import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import type { AgentSession } from '../session/agentSession.ts'
import type { AgentShell } from '../session/agentShell.ts'

/** Showing something else would take away what the person is writing. */
export const DRAFT_OPEN = refused(
  'agent.draftOpen',
  'the person is writing something not yet saved on the screen that is up',
)

/** Refuses a change after which the record is gone on which the person is writing, or its card. */
export function takesDraft(
  after: Model,
  { activeDiagramId, indexed, inScript, renderer }: AgentSession,
  shell: AgentShell | undefined,
): AgentRefusal | undefined {
  if (inScript || !shell?.draft()) return undefined
  const before = indexed()
  const selected = renderer?.selected()
  const cards = ({ diagrams }: Model) => diagrams.get(activeDiagramId())?.members
  const isLost =
    [selected, shell.screen().page?.id].some((id) => id && holds(before, id) && !holds(after, id)) ||
    (selected !== undefined && cards(before)?.has(selected) && !cards(after)?.has(selected))
  return isLost
    ? refused('agent.draftOpen', 'the person is writing on a record that this would take away')
    : undefined
}

function holds(model: Model, id: string): boolean {
  return Object.values(model).some((records) => records instanceof Map && records.has(id))
}
