import { patchWrites } from '../commands/writeKeys.ts'
import type { BoardGroup, Member, PlacedBox, RouteRow, SheetCell } from '../kinds/diagram.ts'
import type { BoardOrder, Diagram } from '../kinds/workingBoard.ts'
import type { Model } from '../kinds/workingModel.ts'
import { withRecord } from '../lists/changedMap.ts'
import type { Rows } from '../lists/indexed.ts'
import { isPlainRecord } from '../lists/plainData.ts'

export function setDiagram(model: Model, id: string, diagram: Diagram): Model {
  return { ...model, diagrams: withRecord(model.diagrams, id, diagram) }
}

export function withMembers(diagram: Diagram, { by, order }: Rows<Member>): Diagram {
  return { ...diagram, members: by, order: orderWith(diagram, 'members', order) }
}

export function withGroups(diagram: Diagram, { by, order }: Rows<BoardGroup>): Diagram {
  return { ...diagram, groups: by, order: orderWith(diagram, 'groups', order) }
}

/** A board loses its routes with the last of them. */
export function withRoutes(
  { edgeRoutes: _held, ...diagram }: Diagram,
  { by, order }: Rows<RouteRow>,
): Diagram {
  return {
    ...diagram,
    ...(order.length > 0 && { edgeRoutes: by }),
    order: orderWith(diagram, 'routes', order),
  }
}

interface BoardRows {
  readonly cells: SheetCell
  readonly itemPlaces: PlacedBox
}

/** Sets the cells or the places of items; a sheet loses either with its last. */
export function withBoardRows<P extends keyof BoardRows>(
  diagram: Diagram,
  part: P,
  rows: ReadonlyMap<string, BoardRows[P]>,
): Diagram {
  const { [part]: _held, ...rest } = diagram
  return { ...rest, ...(rows.size > 0 && { [part]: rows }) } as unknown as Diagram
}

/** What a patch of a board claims. A drawing is one value, so that saving it twice is the same write. */
export function drawingWrites(key: string, patch?: unknown): string[] {
  if (!isPlainRecord(patch) || !Object.hasOwn(patch, 'drawing')) return patchWrites(key, patch)
  const { drawing: _drawing, ...rest } = patch
  return [...(Object.keys(rest).length > 0 ? patchWrites(key, rest) : []), `${key}/drawing`]
}

function orderWith(
  diagram: Pick<Diagram, 'order'>,
  part: keyof BoardOrder,
  order: readonly string[],
): BoardOrder {
  return diagram.order[part] === order ? diagram.order : { ...diagram.order, [part]: order }
}
