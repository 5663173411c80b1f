import { type Point, rectsIntersect } from '#renderer/geometry/rectangles.ts'

import type { BpmnDrawing } from './bpmnDrawing.ts'

const BETWEEN = 40

/**
 * The diagrams of one file, none over another. Modelling tools keep what is inside a closed sub-process as a diagram of
 * its own, which begins at the same corner; such a one comes to stand below all before it.
 */
export function diagramsApart(diagrams: readonly BpmnDrawing[]): readonly BpmnDrawing[] {
  const apart: BpmnDrawing[] = []
  for (const diagram of diagrams) {
    const { bounds } = diagram
    const isClear = !apart.some((other) => rectsIntersect(other.bounds, bounds))
    const bottom = Math.max(...apart.map((other) => other.bounds.y + other.bounds.height))
    apart.push(isClear ? diagram : lowered(diagram, bottom + BETWEEN - bounds.y))
  }
  return apart
}

function lowered({ shapes, edges, bounds }: BpmnDrawing, by: number): BpmnDrawing {
  const down = <P extends Point>(at: P): P => ({ ...at, y: at.y + by })
  return {
    shapes: shapes.map(({ label, ...shape }) => ({
      ...shape,
      bounds: down(shape.bounds),
      ...(label && { label: down(label) }),
    })),
    edges: edges.map(({ label, ...edge }) => ({
      ...edge,
      waypoints: edge.waypoints.map(down),
      ...(label && { label: down(label) }),
    })),
    bounds: down(bounds),
  }
}
