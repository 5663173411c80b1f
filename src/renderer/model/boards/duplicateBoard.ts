import type { Command } from '../commands/command.ts'
import type { Model } from '../kinds/workingModel.ts'

/** The command that puts a copy of a view right after it; nothing for a view that is gone. */
export function duplicateDiagram(
  model: Model,
  id: string,
  newId: string,
  copyName: (name: string) => string,
): Command | undefined {
  const held = model.diagrams.get(id)
  if (!held) return undefined
  const { needsLayout, ...rest } = held
  // Without any place to copy, the cards of the copy would lie in one heap.
  const waits = needsLayout && held.nodes.size === 0
  return {
    type: 'diagram.create',
    diagram: { ...rest, ...(waits && { needsLayout }), id: newId, name: copyName(held.name) },
    at: model.order.diagrams.indexOf(id) + 1,
  }
}

/** The commands that take away all that says where things stand on a view. */
export function clearPlaces(model: Model, diagramId: string): readonly Command[] {
  const diagram = model.diagrams.get(diagramId)
  if (!diagram) return []
  const { nodes, boxes, cells } = diagram
  return [
    ...(nodes.size > 0 ? [{ type: 'node.remove', diagramId, elementIds: [...nodes.keys()] }] : []),
    ...(boxes.size > 0 ? [{ type: 'box.remove', diagramId, groupIds: [...boxes.keys()] }] : []),
    ...(cells?.size ? [{ type: 'cell.remove', diagramId, elementIds: [...cells.keys()] }] : []),
  ]
}
