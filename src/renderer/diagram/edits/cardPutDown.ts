import { NODE_SIZES, nodeFigure } from '#renderer/geometry/cardFigures.ts'
import { ZONE_INSET } from '#renderer/geometry/cascade.ts'
import type { Point } from '#renderer/geometry/rectangles.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'
import type { CardSeed } from '#renderer/model/boards/seedPlacement.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

/** Below the name of a group its cards have room. */
export const GROUP_INSET: Point = { x: 24, y: 36 }
const NO_INSET: Point = { x: 0, y: 0 }

/** A new card that a person puts down at a point, moved so that it lies whole in the group or the band of that point. */
export function cardPutDown<Seed extends CardSeed>(
  seed: Seed,
  { geometry = { nodes: [] } }: StoredDiagram,
): Seed {
  const { position, zone, group } = seed
  if (!position || !zone) return seed
  const box = geometry.groups?.find(({ id }) => id === group)
  const inset = box ? GROUP_INSET : zone === 'landscape' ? ZONE_INSET : NO_INSET
  const area = box ?? zoneRect(zone, geometry)
  const size = NODE_SIZES[nodeFigure(seed, zone)]
  const within = (axis: 'x' | 'y', length: 'width' | 'height') =>
    Math.max(
      area[axis] + inset[axis],
      Math.min(position[axis], area[axis] + area[length] - inset[axis] - size[length]),
    )
  return { ...seed, position: { x: within('x', 'width'), y: within('y', 'height') } }
}
