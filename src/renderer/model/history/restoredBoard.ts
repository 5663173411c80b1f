/*
 * Puts one board back to an earlier state by adding commands to a shared PutBacks. The target is
 * first stripped of what refers to missing elements or relations; then the board is either created
 * whole or, if it still exists, changed piece by piece. Each piece is compared with the board as
 * it stands at that moment, so rows that are already right are not sent again. Sheets take an
 * extra path for their poster, items and cells.
 */
import { BOARD_FIELDS, DIAGRAM_FIELDS } from '../boards/boardCommands.ts'
import { settingsOf } from '../boards/boardSettings.ts'
import { itemsOf } from '../boards/itemCommands.ts'
import type { Command } from '../commands/command.ts'
import { replacement } from '../commands/recordChanges.ts'
import type { Member, NodeGeometry, PlacedBox, PosterItem } from '../kinds/diagram.ts'
import { type Diagram, fromDiagram, routesOf, toDiagram } from '../kinds/workingBoard.ts'
import type { Model } from '../kinds/workingModel.ts'
import { unindex } from '../lists/indexed.ts'
import { same } from '../lists/sameData.ts'
import type { PutBacks } from './putBacks.ts'

/**
 * Puts a board back as it was, as far as the elements and lines of the reference model go; one that is gone, to its
 * old place among the others. Answers how many of its members are left out.
 */
export function restoreBoard(back: PutBacks, target: Diagram, at: number, reference: Model): number {
  const wanted = withoutMissing(target, reference)
  const { id: diagramId } = target
  // An existing board is changed where it stands; the index matters only for creating.
  if (back.model().diagrams.has(diagramId)) changeBoard(back, wanted)
  else back.add([{ type: 'diagram.create', diagram: wanted, at }])
  // Counts members alone, not lines, nodes or routes. A board of five cards of which two have lost
  // their element answers 2.
  return target.members.size - wanted.members.size
}

/** The board without what stands for an element or a line that is not there. */
function withoutMissing(target: Diagram, { elements, relations }: Model): Diagram {
  // Taken apart into plain lists, which can be filtered, and indexed again by toDiagram below.
  const { members, lines, geometry, ...rest } = fromDiagram(target)
  const isThere = ({ id }: { readonly id: string }) => elements.has(id)
  const isDrawn = ({ relationId }: { readonly relationId: string }) => relations.has(relationId)
  // Optional parts are spread in only if the board had them, so one without lines or geometry does
  // not gain empty ones.
  return toDiagram({
    ...rest,
    members: members.filter(isThere),
    ...(lines && { lines: lines.filter(isDrawn) }),
    ...(geometry && {
      geometry: {
        ...geometry,
        nodes: geometry.nodes.filter(isThere),
        ...(geometry.cells && { cells: geometry.cells.filter(isThere) }),
        ...(geometry.routes && { routes: geometry.routes.filter(isDrawn) }),
      },
    }),
  })
}

function changeBoard(back: PutBacks, wanted: Diagram): void {
  // The id goes under two names because the diagram commands call it id and the others diagramId.
  const { id, id: diagramId } = wanted
  // Looked up anew at each use, since the commands added in between change the board.
  const board = () => back.model().diagrams.get(diagramId)!
  const say = (type: string, fields: object) => back.add([{ type, diagramId, ...fields }])
  const patch = (fields: readonly string[]) => replacement(only(fields, board()), only(fields, wanted))

  if (!same(settingsOf(wanted), settingsOf(board()))) {
    back.add([{ type: 'diagram.settings', id, settings: settingsOf(wanted) }])
  }
  // The poster is left out here because restoreSheet handles it together with its items.
  back.add([
    { type: 'diagram.update', id, patch: patch(DIAGRAM_FIELDS.filter((field) => field !== 'poster')) },
  ])
  say('board.set', { patch: patch(BOARD_FIELDS) })
  if (wanted.kind === 'sheet') restoreSheet(back, wanted)

  say('group.remove', { groupIds: board().order.groups.filter((group) => !wanted.groups.has(group)) })
  // Groups and members are sent as lists in their old order, which a map of rows alone does not
  // carry.
  say('group.set', { groups: changed(unindex(wanted.groups, wanted.order.groups), board().groups) })
  say('box.set', { boxes: changed<PlacedBox>([...wanted.boxes.values()], board().boxes) })
  say('box.remove', { groupIds: missing(board().boxes, wanted.boxes) })
  say('member.remove', { elementIds: board().order.members.filter((member) => !wanted.members.has(member)) })
  const members = unindex(wanted.members, wanted.order.members)
  say('member.set', { members: changed<Member>(members, board().members) })
  // A card that had no place gets none: a board that waited for its first layout waits again.
  say('node.remove', { elementIds: missing(board().nodes, wanted.nodes) })
  say('node.set', { nodes: changed<NodeGeometry>([...wanted.nodes.values()], board().nodes) })
  const routes = routesOf(wanted)
  say('route.clear', { relationIds: board().order.routes.filter((route) => !routes.has(route)) })
  // Routes are known by their relationId and have no id to go by, so they are compared here and
  // not through changed.
  say('route.set', {
    routes: unindex(routes, wanted.order.routes).filter(
      (route) => !same(route, routesOf(board()).get(route.relationId)),
    ),
  })
}

/** The poster and what was laid by hand on a sheet. */
function restoreSheet(back: PutBacks, wanted: Diagram): void {
  const { id, id: diagramId, poster = {} } = wanted
  const board = () => back.model().diagrams.get(diagramId)!
  const say = (type: string, fields: object): Command => ({ type, diagramId, ...fields })

  const held = itemsOf(board())
  const { items: _, ...said } = poster
  // Takes the old poster's other fields but keeps the items held now. Those are removed, updated
  // or added one by one below, each with its place.
  const next = { ...said, ...(held.length > 0 && { items: held }) }
  // A poster with nothing in it is cleared with undefined instead of being kept as an empty
  // record.
  const isBare = Object.keys(next).length === 0
  back.add([{ type: 'diagram.update', id, patch: { poster: isBare ? undefined : next } }])

  const items = itemsOf(wanted)
  back.add(
    held
      .filter((item) => !items.some((each) => each.id === item.id))
      .map((item) => say('poster.item.remove', { id: item.id })),
  )
  for (const [at, item] of items.entries()) {
    // An item without a recorded place gets a box of zero size at the origin, so that the command
    // still carries one.
    const place = wanted.itemPlaces?.get(item.id) ?? { id: item.id, x: 0, y: 0, width: 0, height: 0 }
    // An item held now is updated and placed; one that is gone is added at its old index. Running
    // through the items in order makes that index fit, as the earlier ones are already there.
    const now = itemsOf(board()).find((each) => each.id === item.id)
    if (now) {
      const patch = replacement<PosterItem>(now, item)
      back.add([say('poster.item.update', { id: item.id, patch }), say('poster.item.place', { place })])
    } else {
      back.add([say('poster.item.add', { item, place, at })])
    }
  }

  // A sheet that had no cells is treated as having an empty map, so the cells held now are
  // removed.
  const { cells = new Map() } = wanted
  back.add([say('cell.remove', { elementIds: missing(board().cells, cells) })])
  back.add([say('cell.set', { cells: changed([...cells.values()], board().cells) })])
}

function changed<Row extends { readonly id: string }>(
  wanted: readonly Row[],
  held: ReadonlyMap<string, Row> | undefined,
): Row[] {
  // New rows pass as well as altered ones, since a row that is not held equals nothing. Without a
  // held map the whole list is sent.
  return wanted.filter((row) => !same(row, held?.get(row.id)))
}

function missing(held: ReadonlyMap<string, unknown> | undefined, wanted: ReadonlyMap<string, unknown>) {
  return [...(held?.keys() ?? [])].filter((id) => !wanted.has(id))
}

/** The record with these fields alone. */
export function only(fields: readonly string[], record: object): object {
  // A field the record lacks stays absent; it is not filled in as undefined.
  return Object.fromEntries(Object.entries(record).filter(([field]) => fields.includes(field)))
}
