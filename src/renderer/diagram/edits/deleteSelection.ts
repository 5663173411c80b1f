import { groupRemovalCommands } from '#renderer/model/boards/fileUnder.ts'
import { deletionRefusal } from '#renderer/model/elements/deletionRefusal.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'

import type { BoardEdit, OpenBoard } from './boardEdit.ts'
import { type BoardSelection, EMPTY_SELECTION } from './boardSelection.ts'

/** The application that a board is about stays, whatever else is selected with it. */
export function deletableSelection(
  selection: BoardSelection,
  { kind, applicationElementId: subject }: StoredDiagram,
): BoardSelection {
  if (kind !== 'container' || !subject || !selection.elementIds.includes(subject)) return selection
  return { ...selection, elementIds: selection.elementIds.filter((id) => id !== subject) }
}

export function deleteSelection({ model, diagram }: OpenBoard, asked: BoardSelection): BoardEdit | undefined {
  const { elementIds, connectionIds, domainGroups } = deletableSelection(asked, diagram)
  if (deletionRefusal(model, elementIds)) return undefined

  const elements = new Set(model.elements.map(({ id }) => id))
  const going = new Set(elementIds.filter((id) => elements.has(id)))
  const relations = recordsById(model.relations)
  const lines = connectionIds.filter((id) => {
    const line = relations.get(id)
    // The lines at an element go with it.
    return line && !going.has(line.sourceId) && !going.has(line.targetId)
  })
  const commands = [
    ...[...going].map((id) => ({ type: 'element.delete', id })),
    ...lines.map((id) => ({ type: 'relation.delete', id })),
    ...(diagram.kind === 'layer7' && domainGroups.length > 0
      ? groupRemovalCommands(diagram, domainGroups)
      : []),
  ]
  return commands.length > 0 ? { commands, movesThings: true, selection: EMPTY_SELECTION } : undefined
}
