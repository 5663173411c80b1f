import type { StoredDiagram } from '#renderer/model/boards/diagram.ts'
import { placedNodes } from '#renderer/model/boards/placements.ts'
import type { StoredModel } from '#renderer/model/lists/workingModel.ts'

import type { ClipboardPayload } from '../editor/editorActions.ts'

/** The cards as they stand on a board, with the lines between them; nothing where none of them is placed. */
export function serializeSelection(
  { elements, relations }: StoredModel,
  diagram: StoredDiagram,
  elementIds: readonly string[],
): ClipboardPayload | undefined {
  const asked = new Set(elementIds)
  const placements = placedNodes(diagram).filter(({ id }) => asked.has(id))
  const placed = new Set(placements.map(({ id }) => id))
  if (placed.size === 0) return undefined
  return structuredClone({
    elements: elements.filter(({ id }) => placed.has(id)),
    relations: relations.filter(({ sourceId, targetId }) => placed.has(sourceId) && placed.has(targetId)),
    placements,
  })
}
