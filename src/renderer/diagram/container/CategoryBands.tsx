import './container.css'
import { useNodes, ViewportPortal } from '@xyflow/react'

import { rectOfNode } from '../canvas/alignmentGuides.ts'
import type { BoardNode } from '../items/boardItems.ts'
import { categoryBands } from './categoryBands.ts'

/** Names the rows in which the containers of an application stand. */
export function CategoryBands() {
  const boxes = useNodes<BoardNode>()
    .filter(({ data }) => data.element.kind === 'component')
    .map((node) => ({
      id: node.id,
      category: node.data.element.category,
      ...rectOfNode(node, node.position),
    }))
  return (
    <ViewportPortal>
      {categoryBands(boxes).map(({ category, rect: { x, y, width, height } }) => (
        <div
          key={category}
          className="bk-layer"
          data-testid="category-band"
          style={{ left: x, top: y, width, height }}
        >
          <span className="bk-layer__name">{category}</span>
        </div>
      ))}
    </ViewportPortal>
  )
}
