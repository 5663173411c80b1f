import { useReactFlow } from '@xyflow/react'

import { alignNodes, distributeNodes } from '#renderer/geometry/alignment.ts'
import { rectCenter } from '#renderer/geometry/rectangles.ts'
import { withContainers } from '#renderer/model/boards/withContainers.ts'

import { useEditor } from '../editorShell/editorContext.ts'
import type { BoardNode } from '../items/boardItems.ts'
import { rectOfNode } from './alignmentGuides.ts'
import type { ArrangeActions } from './arrangeSeat.ts'
import type { BoardKind } from './boardKind.ts'

/** Lines up the selected cards, or spaces them out evenly. */
export function useArranging({ resolveDrop }: BoardKind): Pick<ArrangeActions, 'align' | 'distribute'> {
  const editor = useEditor()
  const { diagram, board } = editor
  const { model, selection, actions } = editor.state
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
    const drawn = { model, diagram, showsDeployment: board.showDeployment }
    if (moves.length > 0) actions.movePlacements(withContainers(drawn, moves))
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
