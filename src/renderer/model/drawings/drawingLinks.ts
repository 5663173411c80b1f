import { given } from '#shared/given.ts'

import type { DrawingLink } from '../kinds/diagram.ts'
import { absoluteArea, hiddenCells } from './drawingBounds.ts'
import { labelText } from './labelText.ts'
import { cellsById, cellsIn, elementOf } from './readDrawing.ts'

/** The shapes of a drawing that point at an element, hidden ones too, with their places on it. */
export function linksFromXml(xml: string): DrawingLink[] {
  const cells = cellsIn(xml)
  const byId = cellsById(cells)
  return cells.flatMap((cell) => {
    const elementId = elementOf(cell)
    return elementId === undefined ? [] : [{ shapeId: cell.id, elementId, area: absoluteArea(cell, byId) }]
  })
}

export interface DrawnShape {
  readonly shapeId: string
  /** What a person reads on it. */
  readonly label: string
  readonly elementId?: string
}

/** The shapes that a person sees; lines and the labels on them are none. */
export function drawnShapes(xml: string): DrawnShape[] {
  const cells = cellsIn(xml)
  const hidden = hiddenCells(cells, cellsById(cells))
  return cells
    .filter((cell) => cell.vertex && !cell.relative && !hidden.has(cell.id))
    .map((cell) => ({
      shapeId: cell.id,
      label: labelText(cell.label, cell.html),
      ...given({ elementId: elementOf(cell) }),
    }))
}
