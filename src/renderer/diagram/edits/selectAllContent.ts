import { hoistedEnd } from '#renderer/model/boards/containerBoards.ts'
import { isFlow } from '#renderer/model/elements/landings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import type { BoardSelection } from './boardSelection.ts'

/** All cards of a board with the lines between them. */
export function selectAllContent(
  { elements, relations }: StoredModel,
  diagram: StoredDiagram,
): BoardSelection {
  const elementIds = diagram.members.map(({ id }) => id)
  const placed = new Set(elementIds)
  const byId = recordsById(elements)
  /** Only interfaces are drawn at the application around their end. */
  const cardAt = (line: Relation, end: string) => (isFlow(line) ? hoistedEnd(byId, diagram, end) : end)
  const lines = relations.filter((line) => {
    const [source, target] = [cardAt(line, line.sourceId), cardAt(line, line.targetId)]
    return source !== target && placed.has(source) && placed.has(target)
  })
  return { elementIds, connectionIds: lines.map(({ id }) => id), domainGroups: [] }
}
