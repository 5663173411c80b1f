import { nodeFigure, placementRect } from '#renderer/geometry/cardFigures.ts'
import { GROUP_INSET, groupRectAround } from '#renderer/geometry/domainGroups.ts'
import { freeSlotIn } from '#renderer/geometry/freeSlots.ts'
import {
  expandRect,
  type Point,
  type Rect,
  rectHolds,
  rectsIntersect,
  unionRects,
} from '#renderer/geometry/rectangles.ts'
import { clampPlacementIntoZone } from '#renderer/geometry/refitBand.ts'
import { spotNear } from '#renderer/geometry/spotNear.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { BoardGroup } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Placement } from '#renderer/model/kinds/placements.ts'
import { type Diagram, groupList, placedList } from '#renderer/model/kinds/workingBoard.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { claimKey } from '#renderer/model/lists/ids.ts'

/* The bands and domain groups of a landscape, where nobody sees what they place. */

/** Between a new group and the bands, as where a person adds one. */
const GROUP_AIR = 48

export function groupNamed(board: Diagram, name: string): BoardGroup | undefined {
  return groupList(board).find((group) => group.name === name)
}

export function newGroup(board: Diagram, name: string): BoardGroup {
  return { id: claimKey(name, new Set(board.groups.keys())), name }
}

/** A free place among the cards of a group; for the first one, where the group gets clear of all that stands there. */
export function slotIn(group: BoardGroup, element: Element, board: Diagram, model: Model): Point {
  const figure = nodeFigure(element, 'landscape')
  const others = placedList(board).filter(({ id, zone = 'landscape' }) => {
    return zone === 'landscape' && id !== element.id
  })
  const cards = rectsOf(others, model)
  const box = board.boxes.get(group.id)
  if (box) return freeSlotIn(box, figure, cards, GROUP_INSET)

  const landscape = expandRect(zoneRect('landscape', board), -GROUP_AIR)
  const taken = [...cards, ...board.boxes.values()].map((rect) => expandRect(rect, GROUP_INSET.x))
  return freeSlotIn(landscape, figure, taken, GROUP_INSET, {})
}

function rectsOf(placements: readonly Placement[], { elements }: Model): Rect[] {
  return placements.flatMap((placement) => {
    const element = elements.get(placement.id)
    return element ? [placementRect(nodeFigure(element, placement.zone), placement)] : []
  })
}

/** A card that would hang out of its band is pulled into it, and aside where another card stands there. */
export function keptInBand(placement: Placement, element: Element, board: Diagram, model: Model): Placement {
  const { zone = 'landscape' } = placement
  const figure = nodeFigure(element, zone)
  const clamped = clampPlacementIntoZone(placement, figure, board)
  if (!clamped) return placement

  const others = rectsOf(
    placedList(board).filter((other) => other.id !== placement.id && (other.zone ?? 'landscape') === zone),
    model,
  )
  const rect = placementRect(figure, clamped)
  if (!others.some((other) => rectsIntersect(rect, other))) return clamped
  return { ...clamped, ...spotNear(rect, zoneRect(zone, board), others) }
}

/** Makes the box of a group hold a card, with air around it where the box has to grow. */
export function grownGroup(board: Diagram, groupId: string, card: Rect): readonly Command[] {
  const held = board.boxes.get(groupId)
  const box = unionRects([held, groupRectAround([card])].flatMap((rect) => rect ?? []))
  if (!box || (held && rectHolds(held, card))) return []
  return [{ type: 'box.set', diagramId: board.id, boxes: [{ id: groupId, ...box }] }]
}
