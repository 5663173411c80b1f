import { groupRectAround } from '#renderer/geometry/domainGroups.ts'
import { type Rect, unionRects } from '#renderer/geometry/rectangles.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'
import { type BoardOfModel, rectsIn } from '#renderer/model/boards/followedRoutes.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { placedNode } from '#renderer/model/kinds/placements.ts'

/** The box of a group around those of the cards that stand in the landscape; nothing where none does. */
export function boxAroundCards(
  { model, diagram }: BoardOfModel,
  elementIds: readonly string[],
): Rect | undefined {
  const rectOf = rectsIn(model)
  const cards = elementIds
    .filter((id) => standsInLandscape(diagram, id))
    .flatMap((id) => rectOf(placedNode(diagram, id)) ?? [])
  const around = groupRectAround(cards)
  return around && unionRects([belowBands(around, diagram), ...cards])
}

export function standsInLandscape(diagram: StoredDiagram, id: string): boolean {
  const placement = placedNode(diagram, id)
  return (
    diagram.kind === 'layer7' && placement !== undefined && (placement.zone ?? 'landscape') === 'landscape'
  )
}

/** The landscape grows only to the right and below, so that air to the left and above ends at its edge. */
function belowBands(box: Rect, { geometry = { nodes: [] } }: StoredDiagram): Rect {
  const landscape = zoneRect('landscape', geometry)
  const [x, y] = [Math.max(box.x, landscape.x), Math.max(box.y, landscape.y)]
  return { x, y, width: box.x + box.width - x, height: box.y + box.height - y }
}
