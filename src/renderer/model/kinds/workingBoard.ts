import { readOnce } from '#shared/readOnce.ts'

import { byIds, index, unindex } from '../lists/indexed.ts'
import { edgeRouteRows, splitRoutes } from './boardRoutes.ts'
import type {
  BoardFrame,
  BoardGroup,
  DiagramDefinition,
  Member,
  NodeGeometry,
  PlacedBox,
  RouteRow,
  SheetCell,
  StoredDiagram,
  StoredGeometry,
} from './diagram.ts'
import { joinOne, type Placement } from './placements.ts'

/** The column box of a sheet, which belongs to no group. */
export const SHEET_COLUMN_BOX = 'rail'

/** A board as commands change it and screens read it. */
export interface Diagram extends DiagramDefinition, BoardFrame {
  /** By element, as are the nodes and the cells. */
  readonly members: ReadonlyMap<string, Member>
  readonly nodes: ReadonlyMap<string, NodeGeometry>
  readonly groups: ReadonlyMap<string, BoardGroup>
  readonly boxes: ReadonlyMap<string, PlacedBox>
  readonly cells?: ReadonlyMap<string, SheetCell>
  readonly itemPlaces?: ReadonlyMap<string, PlacedBox>
  /** By relation. */
  readonly edgeRoutes?: ReadonlyMap<string, RouteRow>
  readonly order: BoardOrder
}

export interface BoardOrder {
  readonly members: readonly string[]
  readonly routes: readonly string[]
  readonly groups: readonly string[]
}

const ownId = ({ id }: { readonly id: string }) => id
const NONE: ReadonlyMap<string, never> = new Map<string, never>()

export function toDiagram(stored: StoredDiagram): Diagram {
  const { members: memberRows, groups: groupRows = [], lines, geometry, ...definition } = stored
  const {
    nodes = [],
    groups: boxes = [],
    cells = [],
    items = [],
    routes,
    ...frame
  }: Partial<StoredGeometry> = geometry ?? {}
  const isSheet = stored.kind === 'sheet'
  const members = index(memberRows ?? [], ownId)
  const groups = index(groupRows, ownId)
  const edgeRoutes = index(edgeRouteRows(lines, routes), ({ relationId }) => relationId)

  return {
    ...definition,
    members: members.by,
    nodes: index(isSheet ? nodes : nodes.filter(({ id }) => members.by.has(id)), ownId).by,
    groups: groups.by,
    boxes: index(
      boxes.filter(({ id }) => groups.by.has(id) || (isSheet && id === SHEET_COLUMN_BOX)),
      ownId,
    ).by,
    ...(cells.length > 0 && { cells: index(cells, ownId).by }),
    ...(items.length > 0 && { itemPlaces: index(items, ownId).by }),
    ...(edgeRoutes.order.length > 0 && { edgeRoutes: edgeRoutes.by }),
    ...frameOf(frame),
    order: { members: members.order, routes: edgeRoutes.order, groups: groups.order },
  }
}

/** The stored form of a board: the very same record for as long as the board is not changed. */
export const fromDiagram = readOnce(storedForm)

function storedForm(diagram: Diagram): StoredDiagram {
  const {
    members,
    nodes,
    groups,
    boxes,
    cells,
    itemPlaces,
    edgeRoutes = NONE,
    canvas: _canvas,
    zones: _zones,
    needsLayout: _needsLayout,
    order,
    ...definition
  } = diagram
  const isSheet = diagram.kind === 'sheet'
  const { lines, routes } = splitRoutes(unindex(edgeRoutes, order.routes))
  const placedGroups = unindex(boxes, isSheet ? [...order.groups, SHEET_COLUMN_BOX] : order.groups)

  return {
    ...definition,
    ...(order.groups.length > 0 && { groups: unindex(groups, order.groups) }),
    ...(lines && { lines }),
    members: unindex(members, order.members),
    ...(diagram.kind !== 'drawing' && {
      geometry: {
        nodes: isSheet ? byIds(nodes) : unindex(nodes, order.members),
        ...frameOf(diagram),
        ...(placedGroups.length > 0 && { groups: placedGroups }),
        ...(cells && { cells: byIds(cells) }),
        ...(itemPlaces && { items: byIds(itemPlaces) }),
        ...(routes && { routes }),
      },
    }),
  }
}

function frameOf({ canvas, zones, needsLayout }: BoardFrame): BoardFrame {
  return {
    ...(canvas !== undefined && { canvas }),
    ...(zones !== undefined && { zones }),
    ...(needsLayout !== undefined && { needsLayout }),
  }
}

export function routesOf(diagram: Diagram): ReadonlyMap<string, RouteRow> {
  return diagram.edgeRoutes ?? NONE
}

export function groupsOf(diagram: Diagram): ReadonlyMap<string, BoardGroup> {
  return diagram.groups
}

export function groupList(diagram: Diagram): readonly BoardGroup[] {
  return unindex(diagram.groups, diagram.order.groups)
}

export function boxList(diagram: Diagram): readonly PlacedBox[] {
  return unindex(diagram.boxes, diagram.order.groups)
}

export function placedOn(diagram: Diagram, elementId: string): Placement | undefined {
  const member = diagram.members.get(elementId)
  return member && joinOne(member, diagram.nodes.get(elementId))
}

export function placedList(diagram: Diagram): Placement[] {
  return diagram.order.members.flatMap((id) => placedOn(diagram, id) ?? [])
}
