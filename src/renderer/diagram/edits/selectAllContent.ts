import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import type { BoardSelection } from './boardSelection.ts'

/** All cards of a board with the lines between them. */
export function selectAllContent({ relations }: StoredModel, { members }: StoredDiagram): BoardSelection {
  const elementIds = members.map(({ id }) => id)
  const placed = new Set(elementIds)
  const lines = relations.filter(({ sourceId, targetId }) => placed.has(sourceId) && placed.has(targetId))
  return { elementIds, connectionIds: lines.map(({ id }) => id), domainGroups: [] }
}
