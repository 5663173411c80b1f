import { canvasRect, clampCanvasSize } from '#renderer/geometry/boardLimits.ts'
import { NODE_SIZES, type NodeFigure, nodeFigure, placementRect } from '#renderer/geometry/cardFigures.ts'
import { AIR_IN_GROUP, groupRectAround } from '#renderer/geometry/domainGroups.ts'
import { freeSlotIn } from '#renderer/geometry/freeSlots.ts'
import {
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

/** Between a new group and what stands around it. */
const GROUP_AIR = 48

/** By its name, else by the id, which is what a new card answers. */
export function groupNamed(board: Diagram, said: string): BoardGroup | undefined {
  return groupList(board).find(({ name }) => name === said) ?? board.groups.get(said)
}

export function newGroup(board: Diagram, name: string): BoardGroup {
  return { id: claimKey(name, new Set(board.groups.keys())), name }
}

/** A free place among the cards of a group, below them where it is full. */
export function slotIn(group: BoardGroup, element: Element, board: Diagram, model: Model): Point | undefined {
  const others = placedList(board).filter(
    ({ id, zone = 'landscape' }) => zone === 'landscape' && id !== element.id,
  )
  const cards = rectsOf(others, model)
  const box = board.boxes.get(group.id)
  const figure = nodeFigure(element, 'landscape')
  return box ? freeSlotIn(box, figure, cards, AIR_IN_GROUP) : inFreeColumn(figure, cards, board)
}

/**
 * Groups grow downwards, so that the first card of a new one gets a column without anything in it. Where the widest
 * landscape has none left, that is a column of the next row.
 */
function inFreeColumn(figure: NodeFigure, cards: readonly Rect[], board: Diagram): Point | undefined {
  const landscape = zoneRect('landscape', board)
  const { width: now, height } = canvasRect(board)
  const width = NODE_SIZES[figure].width + 2 * AIR_IN_GROUP.x
  let top = landscape.y
  let inTheWay = [...cards, ...board.boxes.values()].toSorted((one, other) => one.x - other.x)
  for (;;) {
    let left = landscape.x + GROUP_AIR
    for (const rect of inTheWay) {
      if (rect.x >= left + width + GROUP_AIR) break
      left = Math.max(left, rect.x + rect.width + GROUP_AIR)
    }
    const needed = now + left + width - (landscape.x + landscape.width)
    if (clampCanvasSize({ width: needed, height }).width >= needed) {
      return { x: left + AIR_IN_GROUP.x, y: top + GROUP_AIR + AIR_IN_GROUP.y }
    }
    if (inTheWay.length === 0) return undefined
    const rowEnds = Math.min(...inTheWay.map(bottomOf))
    // A group without any height ends where it begins.
    top = Math.max(rowEnds, ...inTheWay.filter((rect) => rect.y < rowEnds).map(bottomOf))
    inTheWay = inTheWay.filter((rect) => bottomOf(rect) > top)
  }
}

const bottomOf = ({ y, height }: Rect) => y + height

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
