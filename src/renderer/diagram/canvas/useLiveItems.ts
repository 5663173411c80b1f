import type { EdgeChangeset, NodeChangeset } from '@xyflow/react'
import { useState } from 'react'

import type { BoardSelection } from '../edits/boardSelection.ts'
import type { CardMove } from '../edits/placementEdits.ts'
import type { BoardEdge, BoardNode } from '../items/boardItems.ts'

/**
 * The cards and lines as the canvas has them now: as the records say, but for what a gesture has moved or picked so
 * far. Whenever the records or the selection say something new, that holds. A selection that was refused comes back as
 * a new record of the old one.
 */
export function useLiveItems(
  stored: { readonly nodes: BoardNode[]; readonly edges: BoardEdge[] },
  selection: BoardSelection,
) {
  const [nodes, setNodes] = useLive(stored.nodes, selection)
  const [edges, setEdges] = useLive(stored.edges, selection)
  return {
    nodes,
    edges,
    onNodesChange: (changes: NodeChangeset<BoardNode>) => setNodes((held) => changes.applyTo(held)),
    onEdgesChange: (changes: EdgeChangeset<BoardEdge>) => setEdges((held) => changes.applyTo(held)),
    place(cards: readonly CardMove[]) {
      const places = new Map(cards.map(({ id, x, y }) => [id, { x, y }]))
      setNodes((held) =>
        held.map((node) => {
          const position = places.get(node.id)
          return position ? { ...node, position, dragging: true } : node
        }),
      )
    },
    /** Lets go of what a gesture has moved. */
    backToStored: () => setNodes(() => stored.nodes),
  }
}

function useLive<Item>(stored: Item[], selection: BoardSelection) {
  const [live, setLive] = useState({ stored, selection, items: stored })
  const isCurrent = live.stored === stored && live.selection === selection
  if (!isCurrent) setLive({ stored, selection, items: stored })
  const change = (next: (held: Item[]) => Item[]) => setLive((held) => ({ ...held, items: next(held.items) }))
  return [isCurrent ? live.items : stored, change] as const
}
