import type { BoardGeometry, Zone } from './boardLimits.ts'
import { type CardPlace, type NodeFigure, nodeMaxSize, placementRect, placementSize } from './cardFigures.ts'
import { clamp, type Rect, rectsIntersect, unionRects } from './rectangles.ts'
import { spotNear } from './spotNear.ts'
import { zoneRect } from './zones.ts'

interface ZonePlace extends CardPlace {
  readonly zone?: Zone
}

interface BandMember<P extends ZonePlace> {
  readonly placement: P
  readonly figure: NodeFigure
}

/** The placement pulled into its band; nothing where it fits or lies in the landscape. */
export function clampPlacementIntoZone<P extends ZonePlace>(
  placement: P,
  figure: NodeFigure,
  geometry: BoardGeometry,
): P | undefined {
  if (!placement.zone || placement.zone === 'landscape') return undefined

  const band = zoneRect(placement.zone, geometry)
  const most = nodeMaxSize(figure, placement.zone, geometry)
  const cut = {
    ...placement,
    ...(placement.width !== undefined && { width: Math.min(placement.width, most.width) }),
    ...(placement.height !== undefined && { height: Math.min(placement.height, most.height) }),
  }
  const { width, height } = placementSize(figure, cut)
  const x = clamp(placement.x, band.x, band.x + Math.max(0, band.width - width))
  const y = clamp(placement.y, band.y, band.y + Math.max(0, band.height - height))

  const stays =
    x === placement.x && y === placement.y && cut.width === placement.width && cut.height === placement.height
  return stays ? undefined : { ...cut, x, y }
}

/** The cards that a change of the canvas or of a band leaves outside their band, in their new places. */
export function refitBand<P extends ZonePlace>(
  members: readonly BandMember<P>[],
  before: BoardGeometry,
  after: BoardGeometry,
): P[] {
  const zones = new Set(members.map(({ placement }) => placement.zone ?? 'landscape'))
  return [...zones]
    .filter((zone) => zone !== 'landscape')
    .flatMap((zone) => {
      const inBand = members.filter(({ placement }) => placement.zone === zone)
      return refitOneBand(zone, inBand, before, after)
    })
}

/** Stranded cards move as one block, so that they keep their order; where that fails each finds its own spot. */
function refitOneBand<P extends ZonePlace>(
  zone: Zone,
  members: readonly BandMember<P>[],
  before: BoardGeometry,
  after: BoardGeometry,
): P[] {
  const [was, band] = [zoneRect(zone, before), zoneRect(zone, after)]
  const staying: Rect[] = []
  const stranded: { placement: P; rect: Rect }[] = []
  for (const { placement, figure } of members) {
    const clamped = clampPlacementIntoZone(placement, figure, after)
    if (!clamped) {
      staying.push(placementRect(figure, placement))
      continue
    }
    const at = { x: placement.x + band.x - was.x, y: placement.y + band.y - was.y }
    stranded.push({ placement: clamped, rect: { ...at, ...placementSize(figure, clamped) } })
  }

  const block = unionRects(stranded.map(({ rect }) => rect))
  if (!block) return []
  const fitted = stranded.map(({ placement, rect }) => ({ placement, rect: fitInto(band, rect, block) }))

  const isSqueezed = block.width > band.width || block.height > band.height
  const isClear = fitted.every(({ rect }, i) => {
    const others = isSqueezed ? fitted.slice(i + 1).map((other) => other.rect) : []
    return ![...staying, ...others].some((other) => rectsIntersect(rect, other))
  })
  if (isClear) return fitted.map(({ placement, rect: { x, y } }) => ({ ...placement, x, y }))

  const obstacles = [...staying]
  return fitted
    .toSorted((one, other) => one.rect.y - other.rect.y || one.rect.x - other.rect.x)
    .map(({ placement, rect }) => {
      const spot = spotNear(rect, band, obstacles)
      obstacles.push({ ...rect, ...spot })
      return { ...placement, ...spot }
    })
}

function fitInto(band: Rect, rect: Rect, block: Rect): Rect {
  return {
    ...rect,
    x: fitAlong(rect.x, rect.width, block.x, block.width, band.x, band.width),
    y: fitAlong(rect.y, rect.height, block.y, block.height, band.y, band.height),
  }
}

/** Shifts a block that fits as a whole; draws one that does not together. */
function fitAlong(
  at: number,
  length: number,
  blockAt: number,
  blockLength: number,
  bandAt: number,
  bandLength: number,
): number {
  if (blockLength <= bandLength) {
    return at + clamp(blockAt, bandAt, bandAt + bandLength - blockLength) - blockAt
  }
  if (length >= bandLength || length >= blockLength) return bandAt
  return bandAt + ((at - blockAt) * (bandLength - length)) / (blockLength - length)
}
