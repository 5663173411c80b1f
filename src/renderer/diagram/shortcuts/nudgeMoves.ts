import { isSubject } from '#renderer/model/boards/applicationBoundary.ts'
import { containersOf } from '#renderer/model/elements/landings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { placedNodes } from '#renderer/model/kinds/placements.ts'
import { given } from '#shared/given.ts'

import type { BoardSelection } from '../edits/boardSelection.ts'
import type { CardMove } from '../edits/placementEdits.ts'

/** Moves that leave each card in its band and its group. An application takes its containers along on its own board. */
export function nudgeMoves(
  elements: readonly Element[],
  diagram: StoredDiagram,
  { elementIds }: BoardSelection,
  dx: number,
  dy: number,
): readonly CardMove[] {
  const subject = elementIds.find((id) => isSubject(diagram, id))
  const taken = subject === undefined ? [] : containersOf(elements, subject).map(({ id }) => id)
  const moving = new Set([...elementIds, ...taken])
  return placedNodes(diagram)
    .filter(({ id }) => moving.has(id))
    .map(({ id, x, y, zone, group }) => ({ id, x: x + dx, y: y + dy, ...given({ zone, group }) }))
}
