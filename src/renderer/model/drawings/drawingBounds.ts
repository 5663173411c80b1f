import { unionRects } from '#renderer/geometry/rectangles.ts'

import { type DrawingArea, type DrawingCell, type DrawingPoint, cellsById, cellsIn } from './readDrawing.ts'

type Cells = ReadonlyMap<string, DrawingCell>

/** The smallest box around all that a drawing shows; nothing when it shows nothing. */
export function drawingBounds(xml: string): DrawingArea | undefined {
  const cells = cellsIn(xml)
  const byId = cellsById(cells)
  const hidden = hiddenCells(cells, byId)
  const drawn = cells.filter((cell) => cell.placed && !hidden.has(cell.id))
  return unionRects(drawn.flatMap((cell) => areasOf(cell, byId)))
}

function areasOf(cell: DrawingCell, byId: Cells): DrawingArea[] {
  if (!cell.edge) return cell.vertex && !cell.relative ? [absoluteArea(cell, byId)] : []

  const parent = cell.parent === undefined ? undefined : byId.get(cell.parent)
  const offset = parent ? absoluteArea(parent, byId) : { x: 0, y: 0 }
  return cell.points.map(({ x, y }) => ({ x: x + offset.x, y: y + offset.y, width: 0, height: 0 }))
}

/** The area of a cell on the page, whatever groups hold it. */
export function absoluteArea(cell: DrawingCell, byId: Cells): DrawingArea {
  const corner = lineage(cell, byId).reduce<DrawingPoint>(
    (sum, { x, y }) => ({ x: sum.x + x, y: sum.y + y }),
    { x: 0, y: 0 },
  )
  return { ...corner, width: cell.width, height: cell.height }
}

/** The ids of all cells that are hidden themselves or lie in one that is. */
export function hiddenCells(cells: readonly DrawingCell[], byId: Cells): Set<string> {
  return new Set(cells.filter((cell) => lineage(cell, byId).some(({ hidden }) => hidden)).map(({ id }) => id))
}

/** Nobody draws groups within groups as deep as this, but a text from outside could, to hold up the page. */
const DEEPEST = 200

/** A cell and those that hold it; parents that go round in a circle are taken once. */
function lineage(cell: DrawingCell, byId: Cells): DrawingCell[] {
  const line = new Map([[cell.id, cell]])
  let above = cell.parent
  while (above !== undefined && !line.has(above) && line.size < DEEPEST) {
    const parent = byId.get(above)
    if (!parent) break
    line.set(above, parent)
    above = parent.parent
  }
  return [...line.values()]
}

/**
 * The part of a drawing that its picture shows, by which areas on the drawing are found on the picture.
 * Without a picture it is the drawing's own box.
 */
export function pictureFrame(
  xml: string,
  picture?: { readonly width: number; readonly height: number },
): DrawingArea | undefined {
  const bounds = drawingBounds(xml)
  if (picture) return { x: bounds?.x ?? 0, y: bounds?.y ?? 0, width: picture.width, height: picture.height }
  return bounds && bounds.width > 0 && bounds.height > 0 ? bounds : undefined
}
