import type { Command, CommandRow, CommandTable } from '../commands/command.ts'
import { gone, NOTHING, ok, taken, transaction, unreadable } from '../commands/command.ts'
import { type Patch, patched, withoutRows, withRow } from '../commands/recordChanges.ts'
import { placeOf } from '../commands/stepOrders.ts'
import { patchWrites } from '../commands/writeKeys.ts'
import { type BoardFrame, type DiagramDefinition, isDiagramKind, type SheetCell } from '../kinds/diagram.ts'
import { memberOf, nodeGeometryOf, type Placement } from '../kinds/placements.ts'
import type { Diagram } from '../kinds/workingBoard.ts'
import type { Model } from '../kinds/workingModel.ts'
import { isPlainRecord, isRowWithId, isText } from '../lists/plainData.ts'
import { same } from '../lists/sameData.ts'
import { changeBoard } from './boardRows.ts'
import { applySettings, type BoardSettings, settingsOf } from './boardSettings.ts'
import { drawingWrites, setDiagram } from './changedBoard.ts'
import { receivedBoard } from './receivedBoard.ts'

/** What "diagram.update" may change. */
export const DIAGRAM_FIELDS = [
  'autoRoute',
  'applicationElementId',
  'asOf',
  'showDeployment',
  'colourBy',
  'journeyId',
  'lanes',
  'areas',
  'showActors',
  'areaSpans',
  'columns',
  'paper',
  'labels',
  'poster',
  'drawing',
  'elementId',
  'c4Level',
] as const satisfies readonly (keyof DiagramDefinition)[]

/** What "board.set" may change. */
export const BOARD_FIELDS = [
  'canvas',
  'zones',
  'needsLayout',
] as const satisfies readonly (keyof BoardFrame)[]

const keysOf = (fields: readonly string[]): Record<string, true> =>
  Object.fromEntries(fields.map((field) => [field, true]))

const create: CommandRow<{ type: string; diagram: Diagram; at?: number }> = {
  carries: { diagram: isRowWithId },
  writes: ({ diagram }) => [`diagram/${diagram.id}`],
  apply(model, { diagram, at }, { meta, put }) {
    if (model.diagrams.has(diagram.id)) return taken
    const board = receivedBoard(diagram)
    if (!board || (!put && !isDiagramKind(board.kind))) return unreadable

    return ok(withRow(model, 'diagrams', board.id, board, at), { type: 'diagram.delete', id: board.id }, meta)
  },
}

const rename: CommandRow<{ type: string; id: string; name: string }> = {
  carries: { id: true, name: isText },
  writes: ({ id }) => [`diagram/${id}/name`],
  apply(model, { id, name: said }, { meta, put }) {
    const held = model.diagrams.get(id)
    if (!held) return gone
    const name = put ? said : said.trim()
    if (name === held.name || (name === '' && !put)) return ok(model, NOTHING)
    return ok(setDiagram(model, id, { ...held, name }), { type: 'diagram.rename', id, name: held.name }, meta)
  },
}

const settings: CommandRow<{ type: string; id: string; settings: BoardSettings }> = {
  carries: { id: true, settings: (value) => isPlainRecord(value) && isText(value.name) },
  // Whoever states the settings states the name as they knew it.
  writes: ({ id }) => [`diagram/${id}/settings`, `diagram/${id}/name`],
  apply(model, { id, settings: said }, { meta, put }) {
    const held = model.diagrams.get(id)
    if (!held) return gone
    if (!put && said.name.trim() === '') return ok(model, NOTHING)

    const next = { ...applySettings(held, said), ...(put && { name: said.name }) }
    if (same(settingsOf(held), settingsOf(next))) return ok(model, NOTHING)
    const inverse = { type: 'diagram.settings', id, settings: settingsOf(held) }
    return ok(setDiagram(model, id, next), inverse, meta)
  },
}

const update: CommandRow<{ type: string; id: string; patch: Patch<Diagram> }> = {
  carries: { id: true, patch: true },
  patch: { keys: keysOf(DIAGRAM_FIELDS), row: (model, { id }) => model.diagrams.get(id) },
  writes: ({ id, patch }) => drawingWrites(`diagram/${id}`, patch),
  apply: (model, { id, patch }, context) =>
    changeBoard(model, id, context, (held) => {
      const { record, inverse } = patched(held, patch)
      return record === held
        ? undefined
        : { board: record, inverse: { type: 'diagram.update', id, patch: inverse } }
    }),
}

const remove: CommandRow<{ type: string; id: string }> = {
  carries: { id: true },
  writes: ({ id }) => [`diagram/${id}`],
  apply(model, { id }, { meta }) {
    const held = model.diagrams.get(id)
    if (!held) return gone
    const inverse = { type: 'diagram.create', diagram: held, at: placeOf(model.order, 'diagrams', id) }
    return ok(withoutRows(model, 'diagrams', [id]), inverse, meta)
  },
}

const set: CommandRow<{ type: string; diagramId: string; patch: Patch<Diagram> }> = {
  carries: { diagramId: true, patch: true },
  patch: { keys: keysOf(BOARD_FIELDS), row: (model, { diagramId }) => model.diagrams.get(diagramId) },
  writes: ({ diagramId, patch }) => patchWrites(`diagram/${diagramId}/board`, patch),
  apply: (model, { diagramId, patch }, context) =>
    changeBoard(model, diagramId, context, (held) => {
      const { record, inverse } = patched(held, patch)
      return record === held
        ? undefined
        : { board: record, inverse: { type: 'board.set', diagramId, patch: inverse } }
    }),
}

export const DIAGRAM_COMMANDS: CommandTable = {
  'board.set': set,
  'diagram.create': create,
  'diagram.delete': remove,
  'diagram.rename': rename,
  'diagram.settings': settings,
  'diagram.update': update,
}

/** Puts cards on a board, or moves them. */
export function placeOn(diagramId: string, placements: readonly Placement[]): Command {
  return transaction([
    { type: 'member.set', diagramId, members: placements.map(memberOf) },
    { type: 'node.set', diagramId, nodes: placements.map(nodeGeometryOf) },
  ])
}

/** Puts a tile into a cell of its list. Tiles that stood there flow again, or one would hide the other. */
export function tileInto(model: Model, diagramId: string, cell: SheetCell): Command[] {
  const { id, col, row, span = 1 } = cell
  const listOf = (tileId: string) => model.elements.get(tileId)?.parentId
  const inWay = [...(model.diagrams.get(diagramId)?.cells?.values() ?? [])].filter(
    (other) =>
      other.id !== id &&
      other.row === row &&
      other.col < col + span &&
      col < other.col + (other.span ?? 1) &&
      listOf(other.id) === listOf(id),
  )
  return [
    ...(inWay.length > 0
      ? [{ type: 'cell.remove', diagramId, elementIds: inWay.map((other) => other.id) }]
      : []),
    { type: 'cell.set', diagramId, cells: [cell] },
  ]
}

/** Takes the tile of an element off every sheet; it stood in the list of the element's former parent. */
export function tileLeft(model: Model, elementId: string): Command[] {
  return model.order.diagrams
    .filter((id) => model.diagrams.get(id)?.cells?.has(elementId))
    .map((diagramId) => ({ type: 'cell.remove', diagramId, elementIds: [elementId] }))
}
