import { useReactFlow } from '@xyflow/react'

import { alignNodes, distributeNodes } from '#renderer/geometry/alignment.ts'
import { rectCenter } from '#renderer/geometry/rectangles.ts'

import type { BoardNode } from '../items/boardItems.ts'
import { rectOfNode } from './alignmentGuides.ts'
import type { ArrangeActions } from './arrangeSeat.ts'
import type { BoardCanvasInputs } from './boardCanvasInputs.ts'
import { withContainers } from './cardDragging.ts'

/** Lines up the selected cards, or spaces them out evenly. */
export function useArranging(board: BoardCanvasInputs): Pick<ArrangeActions, 'align' | 'distribute'> {
  const { selection, actions, resolveDrop } = board
  const { getNodes } = useReactFlow<BoardNode>()
  const selected = () => {
    const ids = new Set(selection.elementIds)
    return getNodes()
      .filter(({ id }) => ids.has(id))
      .map((node) => ({ id: node.id, ...rectOfNode(node, node.position) }))
  }
  const move = (boxes: ReturnType<typeof selected>, places: ReturnType<typeof alignNodes>) => {
    const sizes = new Map(boxes.map((box) => [box.id, box]))
    const moves = places.map(({ id, x, y }) => ({
      id,
      x,
      y,
      ...resolveDrop?.(id, rectCenter({ ...sizes.get(id)!, x, y })),
    }))
    if (moves.length > 0) actions.movePlacements(withContainers(board, moves))
  }
  return {
    align(axis) {
      const boxes = selected()
      move(boxes, alignNodes(boxes, axis))
    },
    distribute(axis) {
      const boxes = selected()
      move(boxes, distributeNodes(boxes, axis))
    },
  }
}
