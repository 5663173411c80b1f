import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'
import type { ToolSpec } from '#shared/agentTools/toolSpec.ts'

import type { AgentSession } from '../session/agentSession.ts'

/** Refuses a tool that works on a view as drawn where nothing is drawn; the sizes of a sheet's poster are known without. */
export function screenMissing(
  { name, tier, onASheet }: ToolSpec,
  args: { readonly diagramId?: unknown },
  session: AgentSession,
  model: Model = session.indexed(),
): AgentRefusal | undefined {
  if (!session.noScreen || tier !== 'see') return undefined
  const { diagramId } = args
  const id = typeof diagramId === 'string' ? diagramId : session.activeDiagramId()
  const kind = model.diagrams.get(id)?.kind
  if (onASheet && (kind === undefined || kind === 'sheet')) return undefined
  return refused('agent.noScreen', `${name} on a ${kind ?? 'view'} needs a screen; a sheet's poster does not`)
}
