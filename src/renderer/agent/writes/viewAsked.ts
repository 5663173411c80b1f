import type { Diagram } from '#renderer/model/kinds/workingBoard.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import type { ReadView } from '../session/toolView.ts'

interface Asked {
  readonly diagramId?: string | null
}

/** The view that a call names, else the one on screen. */
export function viewAsked(
  { diagramId }: Asked,
  { model, activeDiagramId }: Pick<ReadView, 'activeDiagramId' | 'model'>,
): Diagram | AgentRefusal {
  const id = diagramId ?? activeDiagramId
  const missing = id ? `diagram ${id}` : 'no view is on screen; diagram.create makes one'
  return model.diagrams.get(id) ?? refused('agent.unknownId', missing)
}

export function landscapeAsked(
  asked: Asked,
  view: Pick<ReadView, 'activeDiagramId' | 'model'>,
): Diagram | AgentRefusal {
  return ofKind(viewAsked(asked, view), 'layer7', 'a landscape board')
}

export function sheetAsked(
  asked: Asked,
  view: Pick<ReadView, 'activeDiagramId' | 'model'>,
): Diagram | AgentRefusal {
  return ofKind(viewAsked(asked, view), 'sheet', 'a business sheet')
}

function ofKind(found: Diagram | AgentRefusal, kind: Diagram['kind'], said: string): Diagram | AgentRefusal {
  if ('refusal' in found || found.kind === kind) return found
  return refused('agent.badArguments', `${found.id} is a ${found.kind}, not ${said}`)
}
