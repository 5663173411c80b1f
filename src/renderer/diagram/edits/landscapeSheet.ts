/*
 * Sets the size of one band or of the whole sheet, on landscape boards alone; other kinds of
 * diagram get no edit. Both requested sizes pass through a model function before they are written,
 * and the sheet also takes account of the figures in the model.
 */
import { type BoardGeometry, clampZoneSize, type ResizableZone } from '#renderer/geometry/boardLimits.ts'
import type { Size } from '#renderer/geometry/rectangles.ts'
import { resizedSheet, sheetCommands } from '#renderer/model/boards/landscapeSheet.ts'
import { figuresIn } from '#renderer/model/boards/seedPlacement.ts'

import type { BoardEdit, OpenBoard } from './boardEdit.ts'

/** A band that becomes narrower leaves its cards where they stand. */
export function setZoneSize(
  { diagram }: OpenBoard,
  zone: ResizableZone,
  size: number,
): BoardEdit | undefined {
  if (diagram.kind !== 'layer7') return undefined
  const { geometry = {} }: { geometry?: BoardGeometry } = diagram
  // The other bands' sizes are copied along, so that the patch names them all and not just the one
  // that changed. The limit for this band is worked out from the geometry as it was before.
  const zones = { ...geometry.zones, [zone]: { size: clampZoneSize(zone, size, geometry) } }
  return { commands: [{ type: 'board.set', diagramId: diagram.id, patch: { zones } }] }
}

export function setCanvasSize(open: OpenBoard, size: Size): BoardEdit | undefined {
  const { model, diagram } = open
  if (diagram.kind !== 'layer7') return undefined
  return { commands: sheetCommands(open, resizedSheet(diagram, size, figuresIn(model))) }
}
