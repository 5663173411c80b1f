import { placeInGroup } from '#renderer/geometry/placeInGroup.ts'
import { type Rect, rectCenter, rectContains, rectsIntersect } from '#renderer/geometry/rectangles.ts'
import { cardsIn } from '#renderer/model/boards/cardsIn.ts'
import { fileUnder, groupRemovalCommands } from '#renderer/model/boards/fileUnder.ts'
import { followedRoutes, rectsIn } from '#renderer/model/boards/followedRoutes.ts'
import { sheetAround, sheetCommands } from '#renderer/model/boards/landscapeSheet.ts'
import { putIntoGroup, setBox } from '#renderer/model/boards/putIntoGroup.ts'
import { routeCommands } from '#renderer/model/boards/routeCommands.ts'
import { figuresIn } from '#renderer/model/boards/seedPlacement.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { BoardGroup, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { nodeGeometryOf, placedNode, placedNodes } from '#renderer/model/kinds/placements.ts'
import { claimKey } from '#renderer/model/lists/ids.ts'

import type { BoardEdit, OpenBoard } from './boardEdit.ts'

/** Files cards under a group; without one they belong to none. */
export function setDomainGroups(
  { diagram }: OpenBoard,
  elementIds: readonly string[],
  groupId?: string,
): BoardEdit | undefined {
  const commands = fileUnder(diagram, elementIds, groupId)
  return commands.length > 0 ? { commands } : undefined
}

/** Makes the group where the board has none of that name. */
export function fileUnderGroupNamed(
  { diagram }: OpenBoard,
  elementIds: readonly string[],
  said = '',
): BoardEdit | undefined {
  const name = said.trim()
  const { groups = [] } = diagram
  const held = groups.find((group) => group.name === name)
  const group =
    name === '' ? undefined : (held ?? { id: claimKey(name, new Set(groups.map(({ id }) => id))), name })
  const filed = fileUnder(diagram, elementIds, group?.id)
  if (filed.length === 0) return undefined
  return { commands: [...(group && !held ? [setGroup(diagram, group)] : []), ...filed] }
}

/** The landscape grows around a group that reaches past it. */
export function addDomainGroup(
  open: OpenBoard,
  group: BoardGroup,
  box: Rect,
  memberIds: readonly string[] = [],
): BoardEdit | undefined {
  const { model, diagram } = open
  if (diagram.kind !== 'layer7') return undefined
  const sheet = sheetAround(diagram, box, figuresIn(model))
  return {
    commands: [
      setGroup(diagram, group),
      setBox(diagram, group.id, box),
      ...(sheet ? sheetCommands(open, sheet) : []),
      ...fileUnder(diagram, memberIds, group.id),
    ],
    movesThings: true,
  }
}

export function setDomainGroupBox({ diagram }: OpenBoard, id: string, box: Rect): BoardEdit | undefined {
  return diagram.kind === 'layer7' ? { commands: [setBox(diagram, id, box)], movesThings: true } : undefined
}

export function setDomainGroupColor(
  { diagram }: OpenBoard,
  groupId: string,
  color?: string,
): BoardEdit | undefined {
  const held = groupOn(diagram, groupId)
  if (!held) return undefined
  const { color: _color, ...group } = held
  return { commands: [setGroup(diagram, { ...group, ...(color !== undefined && { color }) })] }
}

/** A name that another group of the board has is not given a second time. */
export function renameDomainGroup(
  { diagram }: OpenBoard,
  groupId: string,
  said: string,
): BoardEdit | undefined {
  const name = said.trim()
  const held = groupOn(diagram, groupId)
  if (!held || name === '' || diagram.groups?.some((group) => group.name === name)) return undefined
  return { commands: [setGroup(diagram, { ...held, name })] }
}

/** Puts a card into a group: where it stands if it lies there and hides no other, else at a free place. */
export function setDomainGroup(open: OpenBoard, elementId: string, groupId?: string): BoardEdit | undefined {
  if (groupId === undefined) return setDomainGroups(open, [elementId])
  const { model, diagram } = open
  const boxes = diagram.geometry?.groups ?? []
  const box = boxes.find(({ id }) => id === groupId)
  const card = placedNode(diagram, elementId)
  const rect = card && rectsIn(model)({ ...card, zone: 'landscape' })
  if (diagram.kind !== 'layer7' || !box || !rect) return undefined

  const cards = cardsIn('landscape', open, elementId)
  const isThere = rectContains(box, rectCenter(rect)) && !cards.some((other) => rectsIntersect(rect, other))
  if (isThere) return setDomainGroups(open, [elementId], groupId)
  const others = boxes.filter((each) => each !== box)
  const { x, y } = placeInGroup(box, { ...rect, x: box.x, y: box.y }, cards, others)
  return {
    commands: putIntoGroup(open, { ...card, x, y, zone: 'landscape', group: groupId }),
    movesThings: true,
  }
}

/** Takes along the cards of the group, and the lines drawn by hand that meet them. */
export function moveDomainGroup(
  open: OpenBoard,
  groupId: string,
  dx: number,
  dy: number,
): BoardEdit | undefined {
  const { diagram } = open
  const box = diagram.geometry?.groups?.find(({ id }) => id === groupId)
  if (diagram.kind !== 'layer7' || !box || (dx === 0 && dy === 0)) return undefined

  const moved = placedNodes(diagram)
    .filter(({ group }) => group === groupId)
    .map((card) => ({ ...card, x: card.x + dx, y: card.y + dy }))
  return {
    commands: [
      ...(moved.length > 0
        ? [{ type: 'node.set', diagramId: diagram.id, nodes: moved.map(nodeGeometryOf) }]
        : []),
      setBox(diagram, groupId, { ...box, x: box.x + dx, y: box.y + dy }),
      ...routeCommands(diagram.id, followedRoutes(open, moved)),
    ],
    movesThings: true,
  }
}

export function removeDomainGroup({ diagram }: OpenBoard, groupId: string): BoardEdit | undefined {
  if (diagram.kind !== 'layer7') return undefined
  return { commands: groupRemovalCommands(diagram, [groupId]), movesThings: true }
}

function groupOn({ groups = [] }: StoredDiagram, groupId: string): BoardGroup | undefined {
  return groups.find(({ id }) => id === groupId)
}

const setGroup = ({ id: diagramId }: StoredDiagram, group: BoardGroup): Command => ({
  type: 'group.set',
  diagramId,
  groups: [group],
})
