import { nodeFigure, placementRect } from '#renderer/geometry/cardFigures.ts'
import { groupRectAround } from '#renderer/geometry/domainGroups.ts'
import { freeSlotIn } from '#renderer/geometry/freeSlots.ts'
import { type Point, type Rect, rectsIntersect, unionRects } from '#renderer/geometry/rectangles.ts'
import { clampPlacementIntoZone } from '#renderer/geometry/refitBand.ts'
import { spotNear } from '#renderer/geometry/spotNear.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'
import { placeOn } from '#renderer/model/boards/boardCommands.ts'
import { placeForNewCard, sheetCommands } from '#renderer/model/boards/landscapeSheet.ts'
import { figuresIn, slotObstaclesOn } from '#renderer/model/boards/seedPlacement.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { BoardGroup } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Placement } from '#renderer/model/kinds/placements.ts'
import { type Diagram, fromDiagram, groupList, placedList } from '#renderer/model/kinds/workingBoard.ts'
import { type Model, storedForm } from '#renderer/model/kinds/workingModel.ts'
import { claimKey } from '#renderer/model/lists/ids.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'
import type { ZONES } from '#shared/agentTools/wordLists.ts'

interface Asked {
  readonly x?: number | null
  readonly y?: number | null
  readonly zone?: (typeof ZONES)[number] | null
  readonly domainGroup?: string | null
}

interface FirstPlace {
  readonly placement: Placement
  /** Draws the card, with the domain group that it is filed under. */
  readonly commands: readonly Command[]
}

/** Below the name of a group its cards have room. */
const GROUP_INSET = { x: 24, y: 36 }

/** Where an element is drawn that a board does not show yet: as asked, else where a person's new card would land. */
export function firstPlace(
  element: Element,
  asked: Asked,
  board: Diagram,
  model: Model,
): FirstPlace | AgentRefusal {
  const { x, y, zone, domainGroup } = asked
  const position = typeof x === 'number' && typeof y === 'number' ? { x, y } : undefined
  const stored = fromDiagram(board)
  const drawn = storedForm(model)
  const figureOf = figuresIn({ ...drawn, elements: [...drawn.elements, element] })
  const seed = { ...element, ...(zone && { zone }), ...(position && { position }) }
  const seeded = () =>
    placeForNewCard(seed, stored, element.id, figureOf, slotObstaclesOn(stored, drawn.relations, figureOf))

  if (board.kind !== 'layer7') {
    if (zone || domainGroup) {
      return refused('agent.badArguments', "bands and domain groups are a landscape's")
    }
    const { placement } = seeded()
    return { placement, commands: [placeOn(board.id, [placement])] }
  }

  const name = domainGroup?.trim()
  const { placement: place, sheet } = seeded()
  if (!name) {
    const placement = sheet ? place : keptInBand(place, element, board, model)
    const grown = sheet ? sheetCommands(board.id, sheet) : []
    return { placement, commands: [...grown, placeOn(board.id, [placement])] }
  }
  if (place.zone !== 'landscape') {
    return refused('agent.badArguments', `${name} is a domain group; only landscape cards are grouped`)
  }
  const held = groupList(board).find((group) => group.name === name)
  const group = held ?? newGroup(board, name)
  const slot = position ?? slotIn(group, element, board, model)
  const placement = { ...place, ...slot, group: group.id }
  return {
    placement,
    commands: [
      ...(held ? [] : [{ type: 'group.set', diagramId: board.id, groups: [group] }]),
      placeOn(board.id, [placement]),
      ...grownGroup(board, group.id, placementRect(nodeFigure(element, placement.zone), placement)),
    ],
  }
}

export function newGroup(board: Diagram, name: string): BoardGroup {
  return { id: claimKey(name, new Set(board.groups.keys())), name }
}

/** A free place among the cards of a group; nothing where the group has no box yet. */
function slotIn(group: BoardGroup, element: Element, board: Diagram, model: Model): Point | undefined {
  const box = board.boxes.get(group.id)
  const members = placedList(board).filter((placement) => placement.group === group.id)
  return box && freeSlotIn(box, nodeFigure(element, 'landscape'), rectsOf(members, model), GROUP_INSET)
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

/** Makes the box of a group hold a card. */
export function grownGroup(board: Diagram, groupId: string, card: Rect): readonly Command[] {
  const held = board.boxes.get(groupId)
  const box = held ? unionRects([held, card]) : groupRectAround([card])
  if (!box || (held && same({ ...held, ...box }, held))) return []
  return [{ type: 'box.set', diagramId: board.id, boxes: [{ id: groupId, ...box }] }]
}
