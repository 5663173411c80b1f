/*
 * Draws the cards and lines of boardCards as plain boxes with the canvas kit alone, taking the
 * count and the viewport from the address hash.
 */
import '@xyflow/react/dist/base.css'
import { MarkerType, ReactFlow } from '@xyflow/react'
import { createRoot } from 'react-dom/client'

import { boardCards } from './boardCards.ts'

/** How many cards, and from where they are seen. */
const [count = 0, x = 0, y = 0, zoom = 1] = location.hash.slice(1).split(',').map(Number)
/**
 * An empty hash becomes the number 0, so no cards are drawn.
 */
const { cards, lines } = boardCards(count)

const nodes = cards.map(({ id, ...position }) => ({
  id,
  position,
  data: { label: id },
  style: { width: 200, height: 130, border: '1px solid' },
}))
const edges = lines.map(({ id, sourceId: source, targetId: target }) => ({
  id,
  source,
  target,
  type: 'smoothstep',
  markerEnd: { type: MarkerType.ArrowClosed },
}))

const root = document.body.appendChild(document.createElement('div'))
root.style.cssText = 'position: fixed; inset: 116px 0 0'
// With default nodes and edges the kit keeps their state itself, so dragging works without change
// handlers.
createRoot(root).render(
  <ReactFlow
    defaultNodes={nodes}
    defaultEdges={edges}
    defaultViewport={{ x, y, zoom }}
    onlyRenderVisibleElements
    panOnScroll
  />,
)
