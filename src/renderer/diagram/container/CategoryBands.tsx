import './container.css'
import { useNodes, ViewportPortal } from '@xyflow/react'

import type { Rect } from '#renderer/geometry/rectangles.ts'

import { placed } from '../canvas/placed.ts'
import type { BoardNode } from '../items/boardItems.ts'
import { rectOfNode } from '../items/rectOfNode.ts'
import { categoryBands } from '../layout/categoryRows.ts'

const INSIDE = 16

/** Names the rows in which the containers of an application stand. */
export function CategoryBands() {
  const nodes = useNodes<BoardNode>()
  const boxes = nodes
    .filter(({ data }) => data.element.kind === 'component')
    .map((node) => ({
      id: node.id,
      category: node.data.element.category,
      ...rectOfNode(node),
    }))
  const boundary = nodes.find(({ type }) => type === 'applicationBoundary')
  const within = boundary && rectOfNode(boundary)
  return (
    <ViewportPortal>
      {categoryBands(boxes).map(({ category, rect }) => (
        <div
          key={category}
          className="bk-layer"
          data-testid="category-band"
          style={placed(within ? acrossIn(within, rect) : rect)}
        >
          <span className="bk-layer__name">{category}</span>
        </div>
      ))}
    </ViewportPortal>
  )
}

/** A band keeps room for its name on its left, which may lie outside the application. */
function acrossIn(boundary: Rect, band: Rect): Rect {
  const left = Math.max(band.x, boundary.x + INSIDE)
  const right = Math.min(band.x + band.width, boundary.x + boundary.width - INSIDE)
  return { ...band, x: left, width: Math.max(0, right - left) }
}
