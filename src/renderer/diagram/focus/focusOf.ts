import type { BoardEdge } from '../items/boardItems.ts'

/** The cards and lines that a board brings forward. */
export interface FocusState {
  readonly nodes: ReadonlySet<string>
  readonly lines: ReadonlySet<string>
}

/** What is picked with all that touches it; nothing where nothing is picked. */
export function focusOf(
  cardIds: Iterable<string>,
  lineIds: Iterable<string>,
  edges: readonly BoardEdge[],
): FocusState | null {
  const cards = new Set(cardIds)
  const lines = new Set(lineIds)
  if (cards.size + lines.size === 0) return null

  const touching = edges.filter(
    ({ id, source, target }) => lines.has(id) || cards.has(source) || cards.has(target),
  )
  return {
    nodes: new Set([...cards, ...touching.flatMap(({ source, target }) => [source, target])]),
    lines: new Set([...lines, ...touching.map(({ id }) => id)]),
  }
}
