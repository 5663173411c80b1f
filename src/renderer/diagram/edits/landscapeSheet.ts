import {
  type BoardGeometry,
  clampCanvasSize,
  clampZoneSize,
  type ResizableZone,
  RESIZABLE_ZONES,
} from '#renderer/geometry/boardLimits.ts'
import type { Size } from '#renderer/geometry/rectangles.ts'
import { refitBand } from '#renderer/geometry/refitBand.ts'
import { followedRoutes } from '#renderer/model/boards/placeCards.ts'
import { routeCommands } from '#renderer/model/boards/routeCommands.ts'
import { figuresIn } from '#renderer/model/boards/seedPlacement.ts'
import { nodeGeometryOf, placedNodes } from '#renderer/model/kinds/placements.ts'

import type { BoardEdit, OpenBoard } from './boardEdit.ts'

/** A band that becomes narrower leaves its cards where they stand. */
export function setZoneSize(
  { diagram }: OpenBoard,
  zone: ResizableZone,
  size: number,
): BoardEdit | undefined {
  if (diagram.kind !== 'layer7') return undefined
  const { geometry = {} }: { geometry?: BoardGeometry } = diagram
  const zones = { ...geometry.zones, [zone]: { size: clampZoneSize(zone, size, geometry) } }
  return { commands: [{ type: 'board.set', diagramId: diagram.id, patch: { zones } }] }
}

export function setCanvasSize(open: OpenBoard, size: Size): BoardEdit | undefined {
  const { model, diagram } = open
  if (diagram.kind !== 'layer7') return undefined

  const { geometry: before = {} }: { geometry?: BoardGeometry } = diagram
  const canvas = clampCanvasSize(size)
  const zones = Object.fromEntries(
    RESIZABLE_ZONES.flatMap((zone) => {
      const held = before.zones?.[zone]
      return held ? [[zone, { size: clampZoneSize(zone, held.size, { ...before, canvas }) }]] : []
    }),
  )
  const patch = { canvas, ...(before.zones && { zones }) }

  const figureOf = figuresIn(model)
  const cards = placedNodes(diagram).flatMap((placement) => {
    const figure = figureOf(placement.id, placement.zone)
    return figure ? [{ placement, figure }] : []
  })
  const moved = refitBand(cards, before, { ...before, ...patch })
  const nodes = moved.map(nodeGeometryOf)
  return {
    commands: [
      { type: 'board.set', diagramId: diagram.id, patch },
      ...(nodes.length > 0 ? [{ type: 'node.set', diagramId: diagram.id, nodes }] : []),
      ...routeCommands(diagram.id, followedRoutes(open, moved)),
    ],
  }
}
