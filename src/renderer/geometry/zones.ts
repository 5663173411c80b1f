import {
  type BoardGeometry,
  canvasRect,
  clampZoneSize,
  type ResizableZone,
  type Zone,
  zoneSizes,
} from './boardLimits.ts'
import { clamp, type Point, type Rect } from './rectangles.ts'

/** The bands run the whole width of the canvas, the columns stand between them. */
export function zoneRect(zone: Zone, geometry: BoardGeometry): Rect {
  const { x, y, width, height } = canvasRect(geometry)
  const { actors, management, inputChannels, externalSystems } = zoneSizes(geometry)
  const between = { y: y + actors, height: height - actors - management }

  const rects: Record<Zone, Rect> = {
    actors: { x, y, width, height: actors },
    management: { x, y: y + height - management, width, height: management },
    inputChannels: { x, ...between, width: inputChannels },
    externalSystems: { x: x + width - externalSystems, ...between, width: externalSystems },
    landscape: { x: x + inputChannels, ...between, width: width - inputChannels - externalSystems },
  }
  return rects[zone]
}

/** A point beside the canvas belongs to the zone nearest to it. */
export function zoneForPoint(point: Point, geometry: BoardGeometry): Zone {
  const canvas = canvasRect(geometry)
  const x = clamp(point.x, canvas.x, canvas.x + canvas.width)
  const y = clamp(point.y, canvas.y, canvas.y + canvas.height)
  const landscape = zoneRect('landscape', geometry)

  if (y < landscape.y) return 'actors'
  if (y >= landscape.y + landscape.height) return 'management'
  if (x < landscape.x) return 'inputChannels'
  if (x >= landscape.x + landscape.width) return 'externalSystems'
  return 'landscape'
}

/** How deep a band becomes when its inner edge is dragged to the point. */
export function zoneSizeFromPointer(zone: ResizableZone, point: Point, geometry: BoardGeometry): number {
  const { x, y, width, height } = canvasRect(geometry)
  const sizes: Record<ResizableZone, number> = {
    actors: point.y - y,
    management: y + height - point.y,
    inputChannels: point.x - x,
    externalSystems: x + width - point.x,
  }
  return clampZoneSize(zone, sizes[zone], geometry)
}
