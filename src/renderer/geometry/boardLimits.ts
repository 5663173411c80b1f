import { clamp, type Point, type Rect, type Size } from './rectangles.ts'

/** The bands and columns around the landscape, whose depth a person can change. */
export const RESIZABLE_ZONES = ['actors', 'inputChannels', 'externalSystems', 'management'] as const
export type ResizableZone = (typeof RESIZABLE_ZONES)[number]
export type Zone = ResizableZone | 'landscape'

/** What a landscape board stores of its canvas. */
export interface BoardGeometry {
  readonly canvas?: Size
  readonly zones?: { readonly [Z in ResizableZone]?: { readonly size: number } }
}

/** The distance of the grid's lines on every board. */
export const GRID_SIZE = 26

const LAYER7_CANVAS: Rect = { x: 0, y: 0, width: 1680, height: 1040 }

/** Half of the board as it begins, up to what still draws well. */
const CANVAS_SIZE_LIMITS = { width: [840, 4800], height: [520, 3200] } as const

const ZONE_LIMITS: Readonly<
  Record<ResizableZone, { size: number; min: number; along: keyof Size; share: number }>
> = {
  actors: { size: 150, min: 90, along: 'height', share: 0.35 },
  management: { size: 160, min: 90, along: 'height', share: 0.35 },
  inputChannels: { size: 250, min: 120, along: 'width', share: 0.34 },
  externalSystems: { size: 250, min: 120, along: 'width', share: 0.34 },
}

export function clampCanvasSize({ width, height }: Size): Size {
  return {
    width: clamp(width, ...CANVAS_SIZE_LIMITS.width),
    height: clamp(height, ...CANVAS_SIZE_LIMITS.height),
  }
}

/** The board with all the room that it can have. */
export function onLargestCanvas<Board extends BoardGeometry>(board: Board): Board {
  return { ...board, canvas: clampCanvasSize({ width: Infinity, height: Infinity }) }
}

export function canvasRect({ canvas }: BoardGeometry): Rect {
  return canvas ? { x: 0, y: 0, ...clampCanvasSize(canvas) } : LAYER7_CANVAS
}

/** The size of the canvas when its edge is dragged to the pointer. */
export function canvasSizeFromPointer(
  pointer: Point,
  geometry: BoardGeometry,
  edge: 'corner' | 'right' | 'bottom',
): Size {
  const { x, y, width, height } = canvasRect(geometry)
  return clampCanvasSize({
    width: edge === 'bottom' ? width : pointer.x - x,
    height: edge === 'right' ? height : pointer.y - y,
  })
}

export function zoneSizeLimits(zone: ResizableZone, geometry: BoardGeometry): { min: number; max: number } {
  const { min, along, share } = ZONE_LIMITS[zone]
  return { min, max: Math.round(canvasRect(geometry)[along] * share) }
}

export function clampZoneSize(zone: ResizableZone, size: number, geometry: BoardGeometry): number {
  const { min, max } = zoneSizeLimits(zone, geometry)
  return clamp(size, min, max)
}

/** How deep each band and column is, as stored or from the start. */
export function zoneSizes(geometry: BoardGeometry): Record<ResizableZone, number> {
  const sizeOf = (zone: ResizableZone) =>
    clampZoneSize(zone, geometry.zones?.[zone]?.size ?? ZONE_LIMITS[zone].size, geometry)
  return {
    actors: sizeOf('actors'),
    management: sizeOf('management'),
    inputChannels: sizeOf('inputChannels'),
    externalSystems: sizeOf('externalSystems'),
  }
}
