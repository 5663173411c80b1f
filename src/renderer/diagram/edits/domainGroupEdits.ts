import { placeInGroup } from '#renderer/geometry/placeInGroup.ts'
import { type Rect, rectCenter, rectContains, rectsIntersect } from '#renderer/geometry/rectangles.ts'
import { cardsIn } from '#renderer/model/boards/cardsIn.ts'
import { fileUnder, groupRemovalCommands } from '#renderer/model/boards/fileUnder.ts'
import { followedRoutes, rectsIn } from '#renderer/model/boards/followedRoutes.ts'
import { sheetAround, sheetCommands } from '#renderer/model/boards/landscapeSheet.ts'
import {
  cardsLyingIn,
  cardsTakenIn,
  grownAround,
  putIntoGroup,
  setBox,
} from '#renderer/model/boards/putIntoGroup.ts'
import { routeCommands } from '#renderer/model/boards/routeCommands.ts'
import { figuresIn } from '#renderer/model/boards/seedPlacement.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { BoardGroup, Member, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { nodeGeometryOf, type Placement, placedNodes } from '#renderer/model/kinds/placements.ts'
import { claimKey } from '#renderer/model/lists/ids.ts'

import type { BoardEdit, OpenBoard } from './boardEdit.ts'
import { boxAroundCards } from './boxAroundCards.ts'

/**
 * Makes the group where the board has none of that name, around the cards in the landscape. Into one that is drawn there
 * the cards move.
 */
export function fileUnderGroupNamed(
  open: OpenBoard,
  elementIds: readonly string[],
  said = '',
): BoardEdit | undefined {
  const name = said.trim()
  if (name === '') return takeOutOfGroups(open, elementIds)
  const { diagram } = open
  const { groups = [], members } = diagram
  const held = groups.find((group) => group.name === name)
  const isDrawn = diagram.geometry?.groups?.some(({ id }) => id === held?.id)
  if (held && isDrawn) return moveIntoGroup(open, elementIds, held.id)
  const group = held ?? { id: claimKey(name, new Set(groups.map(({ id }) => id))), name }
  const filed = fileUnder(diagram, elementIds, group.id)
  if (filed.length === 0) return undefined
  const isIn = (member: Member) => member.group === group.id || elementIds.includes(member.id)
  const memberIds = members.filter(isIn).map(({ id }) => id)
  const box = boxAroundCards(open, memberIds)
  return box
    ? addDomainGroup(open, group, box, memberIds)
    : { commands: [...(held ? [] : [setGroup(diagram, group)]), ...filed] }
}

/**
 * The landscape grows around a group that reaches past it. Unless cards were chosen for it, those in its box that belong
 * to no other group join it.
 */
export function addDomainGroup(
  open: OpenBoard,
  group: BoardGroup,
  box: Rect,
  memberIds = cardsLyingIn(open, box),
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

/** Cards that come to lie in the box join the group unless they belong to another, and those that it leaves are let go. */
export function setDomainGroupBox(open: OpenBoard, id: string, box: Rect): BoardEdit | undefined {
  const { diagram } = open
  const before = diagram.geometry?.groups?.find((each) => each.id === id)
  if (diagram.kind !== 'layer7' || !before) return undefined
  const within = cardsLyingIn(open, box, id)
  const left = cardsLyingIn(open, before, id).filter((card) => !within.includes(card))
  return {
    commands: [
      setBox(diagram, id, box),
      ...fileUnder(diagram, cardsTakenIn(open, before, box), id),
      ...fileUnder(diagram, left),
    ],
    movesThings: true,
  }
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
export function isGroupNameTaken({ groups = [] }: StoredDiagram, groupId: string, said: string): boolean {
  return groups.some(({ id, name }) => id !== groupId && name === said.trim())
}

export function renameDomainGroup(
  { diagram }: OpenBoard,
  groupId: string,
  said: string,
): BoardEdit | undefined {
  const name = said.trim()
  const held = groupOn(diagram, groupId)
  if (!held || name === '' || name === held.name || isGroupNameTaken(diagram, groupId, name)) return undefined
  return { commands: [setGroup(diagram, { ...held, name })] }
}

/** Moves the card into the group as well; without one it belongs to none. */
export function setDomainGroup(open: OpenBoard, elementId: string, groupId?: string): BoardEdit | undefined {
  return groupId === undefined
    ? takeOutOfGroups(open, [elementId])
    : moveIntoGroup(open, [elementId], groupId)
}

/** The cards stay where they stand. */
function takeOutOfGroups({ diagram }: OpenBoard, elementIds: readonly string[]): BoardEdit | undefined {
  const commands = fileUnder(diagram, elementIds)
  return commands.length > 0 ? { commands } : undefined
}

/** Cards stay where they stand if they lie in the group and hide no other; else they come to a free place of it. */
function moveIntoGroup(
  open: OpenBoard,
  elementIds: readonly string[],
  groupId: string,
): BoardEdit | undefined {
  const { model, diagram } = open
  const boxes = diagram.geometry?.groups ?? []
  const held = boxes.find(({ id }) => id === groupId)
  if (!held) return undefined

  const rectOf = rectsIn(model)
  const asked = placedNodes(diagram).flatMap((card) => {
    const rect = elementIds.includes(card.id) ? rectOf({ ...card, zone: 'landscape' }) : undefined
    return rect ? [{ card, rect }] : []
  })
  const moving = asked.filter(
    ({ card, rect }) =>
      !rectContains(held, rectCenter(rect)) ||
      cardsIn('landscape', open, [card.id]).some((other) => rectsIntersect(rect, other)),
  )
  const movingIds = moving.map(({ card }) => card.id)
  const cards = [...cardsIn('landscape', open, movingIds)]
  const others = boxes.filter((each) => each !== held)
  let box: Rect = held
  const placed = moving.map(({ card, rect }): Placement => {
    const { x, y } = placeInGroup(box, { ...rect, x: box.x, y: box.y }, cards, others)
    box = grownAround(box, { ...rect, x, y })
    cards.push({ ...rect, x, y })
    return { ...card, x, y, zone: 'landscape', group: groupId }
  })
  const staying = asked.map(({ card }) => card.id).filter((id) => !movingIds.includes(id))
  const commands = [
    ...fileUnder(diagram, staying, groupId),
    ...(placed.length > 0 ? putIntoGroup(open, groupId, placed) : []),
  ]
  return commands.length > 0 ? { commands, movesThings: placed.length > 0 } : undefined
}

/**
 * Takes along the cards of the group, and the lines drawn by hand that meet them. Cards of no other group on which it
 * comes to lie join it.
 */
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
  const next = { ...box, x: box.x + dx, y: box.y + dy }
  return {
    commands: [
      ...(moved.length > 0
        ? [{ type: 'node.set', diagramId: diagram.id, nodes: moved.map(nodeGeometryOf) }]
        : []),
      setBox(diagram, groupId, next),
      ...fileUnder(diagram, cardsTakenIn(open, box, next), groupId),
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
