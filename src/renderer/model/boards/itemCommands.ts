import { type CommandRow, type CommandTable, gone, NOTHING, ok, taken } from '../commands/command.ts'
import { type Patch, patched } from '../commands/recordChanges.ts'
import type { PlacedBox, PosterItem } from '../kinds/diagram.ts'
import type { Diagram } from '../kinds/workingBoard.ts'
import { isPlainRecord, isRowWithId } from '../lists/plainData.ts'
import { same } from '../lists/sameData.ts'
import { setDiagram, withBoardRows } from './changedBoard.ts'

const ITEM_FIELDS = { kind: true, text: true, image: true, alt: true } as const

export function itemsOf(board: Diagram | undefined): readonly PosterItem[] {
  const items = board?.poster?.items
  return Array.isArray(items) ? items : []
}

const ASIDE = 24

/** The place, or one beside it where another item lies exactly there, which it would hide. */
export function besideItems(board: Diagram | undefined, place: PlacedBox): PlacedBox {
  const { id, x, y } = place
  const others = [...(board?.itemPlaces?.values() ?? [])].filter((other) => other.id !== id)
  const isTaken = others.some((other) => other.x === x && other.y === y)
  return isTaken ? besideItems(board, { ...place, x: x + ASIDE, y: y + ASIDE }) : place
}

/** A poster loses its items with the last of them, and a board its poster when that says nothing else. */
function withItems({ poster, ...board }: Diagram, items: readonly PosterItem[]): Diagram {
  const { items: _held, ...rest } = poster ?? {}
  const next = { ...rest, ...(items.length > 0 && { items }) }
  return { ...board, ...(Object.keys(next).length > 0 && { poster: next }) }
}

function withPlace(board: Diagram, id: string, place: PlacedBox | undefined): Diagram {
  const places = new Map(board.itemPlaces)
  if (place) places.set(id, place)
  else places.delete(id)
  return withBoardRows(board, 'itemPlaces', places)
}

const add: CommandRow<{
  type: string
  diagramId: string
  item: PosterItem
  /** Absent only when an item comes back that had none. */
  place?: PlacedBox
  at?: number
}> = {
  carries: {
    diagramId: true,
    item: isRowWithId,
    place: (place) => place === undefined || isPlainRecord(place),
  },
  writes: ({ diagramId, item }) => [`diagram/${diagramId}/poster/items/${item.id}`],
  apply(model, { diagramId, item, place, at }, { meta, put }) {
    const board = model.diagrams.get(diagramId)
    if (!board) return gone
    if (board.kind !== 'sheet' && !put) return ok(model, NOTHING)
    const items = itemsOf(board)
    if (items.some(({ id }) => id === item.id)) return taken

    const next = withItems(board, items.toSpliced(at ?? items.length, 0, item))
    return ok(
      setDiagram(model, diagramId, place ? withPlace(next, item.id, { ...place, id: item.id }) : next),
      { type: 'poster.item.remove', diagramId, id: item.id },
      meta,
    )
  },
}

const update: CommandRow<{ type: string; diagramId: string; id: string; patch: Patch<PosterItem> }> = {
  carries: { diagramId: true, id: true, patch: true },
  patch: {
    keys: ITEM_FIELDS,
    row: (model, { diagramId, id }) => itemsOf(model.diagrams.get(diagramId)).find((item) => item.id === id),
  },
  writes: ({ diagramId, id }) => [`diagram/${diagramId}/poster/items/${id}`],
  apply(model, { diagramId, id, patch }, { meta }) {
    const board = model.diagrams.get(diagramId)
    const held = itemsOf(board).find((item) => item.id === id)
    if (!board || !held) return gone

    const { record, inverse } = patched(held, patch)
    if (record === held) return ok(model, NOTHING)
    const items = itemsOf(board).map((item) => (item === held ? record : item))
    return ok(
      setDiagram(model, diagramId, withItems(board, items)),
      { type: 'poster.item.update', diagramId, id, patch: inverse },
      meta,
    )
  },
}

const move: CommandRow<{ type: string; diagramId: string; place: PlacedBox }> = {
  carries: { diagramId: true, place: isRowWithId },
  writes: ({ diagramId, place }) => [`diagram/${diagramId}/item/${place.id}`],
  apply(model, { diagramId, place }, { meta }) {
    const board = model.diagrams.get(diagramId)
    const held = board?.itemPlaces?.get(place.id)
    if (!board || !held) return gone
    if (same(held, place)) return ok(model, NOTHING)
    const inverse = { type: 'poster.item.place', diagramId, place: held }
    return ok(setDiagram(model, diagramId, withPlace(board, place.id, place)), inverse, meta)
  },
}

const remove: CommandRow<{ type: string; diagramId: string; id: string }> = {
  carries: { diagramId: true, id: true },
  writes: ({ diagramId, id }) => [
    `diagram/${diagramId}/poster/items/${id}`,
    `diagram/${diagramId}/item/${id}`,
  ],
  apply(model, { diagramId, id }, { meta }) {
    const board = model.diagrams.get(diagramId)
    const items = itemsOf(board)
    const at = items.findIndex((item) => item.id === id)
    if (!board || at < 0) return gone

    const place = board.itemPlaces?.get(id)
    const inverse = { type: 'poster.item.add', diagramId, item: items[at], ...(place && { place }), at }
    const next = withPlace(withItems(board, items.toSpliced(at, 1)), id, undefined)
    return ok(setDiagram(model, diagramId, next), inverse, meta)
  },
}

/** The free notes and pictures of a sheet's poster. */
export const ITEM_COMMANDS: CommandTable = {
  'poster.item.add': add,
  'poster.item.place': move,
  'poster.item.remove': remove,
  'poster.item.update': update,
}
