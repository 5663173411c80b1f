import { type Diagram } from '#renderer/model/kinds/workingBoard.ts'
import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'

import type { ReadView } from '../session/toolView.ts'

/** What a scope holds, in brief. */
export function currentProject(_args: object, view: ReadView): AgentAnswer {
  const { model, scope, activeDiagramId, ancestorDecisions, revision } = view
  const { name, description, order } = model
  return json({
    name,
    path: scope,
    description,
    elements: order.elements.length,
    connections: order.relations.length,
    diagrams: order.diagrams.map((id) => diagramLine(model.diagrams.get(id)!, activeDiagramId)),
    decisions: order.decisions.length + ancestorDecisions.length,
    activeDiagramId,
    revision,
  })
}

/** A view as every tool tells of it. */
export function diagramLine(view: Diagram, activeDiagramId: string): object {
  const { id, name, kind, applicationElementId, members, elementId, c4Level, drawing } = view
  const links = drawing?.links.map((link) => link.elementId)
  return {
    id,
    name,
    kind,
    applicationElementId,
    elements: members.size,
    ...(kind === 'drawing' && { elementId, c4Level, pointsAt: [...new Set(links)] }),
    active: id === activeDiagramId,
  }
}
