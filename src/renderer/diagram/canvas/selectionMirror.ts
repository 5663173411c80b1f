import type { OnSelectionChangeParams } from '@xyflow/react'

import { type BoardSelection, mirrorGraphSelection, selectionEquals } from '../edits/boardSelection.ts'
import type { BoardEdge, BoardNode } from '../items/boardItems.ts'

export interface PickedSets {
  readonly cards: ReadonlySet<string>
  readonly lines: ReadonlySet<string>
}

/**
 * The selection after the canvas says what is picked on it. Nothing where that is what is selected already, or what
 * the canvas was just told to show: its report may come after the selection has moved on.
 */
export function selectionFrom(
  { nodes, edges }: OnSelectionChangeParams<BoardNode, BoardEdge>,
  current: BoardSelection,
  shown: PickedSets,
): BoardSelection | undefined {
  const cards = nodes.map(({ id }) => id)
  const lines = edges.map(({ id }) => id)
  const next = mirrorGraphSelection(current, cards, lines)
  const isEcho = holds(shown.cards, cards) && holds(shown.lines, lines)
  return isEcho || selectionEquals(next, current) ? undefined : next
}

function holds(set: ReadonlySet<string>, ids: readonly string[]): boolean {
  return set.size === ids.length && ids.every((id) => set.has(id))
}
