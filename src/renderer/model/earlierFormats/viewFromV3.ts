import { splitRoutes } from '../kinds/boardRoutes.ts'
import type { BoardGroup, RouteRow, StoredDiagram } from '../kinds/diagram.ts'
import { claimKey } from '../lists/ids.ts'
import { isPlainRecord, isText } from '../lists/plainData.ts'

/** A record of an older file, of which nothing is certain yet. */
export type OldRecord = { readonly [field: string]: unknown }

/** Where a format-3 board kept its places; `routes` is there only when the board had any say on lines. */
export type OldLayout = {
  readonly placements: unknown
  readonly routes?: unknown
  readonly needsLayout?: boolean
}

/** A board of format 3 in the current form. Without a layout it is marked for a fresh one. */
export function viewFromV3(definition: OldRecord, layout?: OldLayout): StoredDiagram {
  const {
    layoutConfig,
    placements: _placements,
    edgeRoutes: _routes,
    needsLayout: _needs,
    ...kept
  } = definition
  const frame = isPlainRecord(layoutConfig) ? layoutConfig : {}
  const rectangles = rows(frame.domainGroups)
  const placements = rows(layout?.placements).filter(({ elementId }) => isText(elementId))
  const { groups, idOf } = groupIds(rectangles, placements)
  const { lines, routes = [] } = splitRoutes(rows(layout?.routes).flatMap(routeFromV3))

  return {
    ...kept,
    ...(groups.length > 0 && { groups }),
    ...(lines && { lines }),
    members: placements.map(({ elementId, zone, domainGroup }) => ({
      id: elementId,
      ...(isText(zone) && { zone }),
      ...(isText(domainGroup) && { group: idOf.get(domainGroup) }),
    })),
    geometry: {
      nodes: placements.map(({ elementId, x, y, width, height }) => ({
        id: elementId,
        x: isNumber(x) ? x : 0,
        y: isNumber(y) ? y : 0,
        ...(isNumber(width) && { width }),
        ...(isNumber(height) && { height }),
      })),
      ...((!layout || layout.needsLayout) && { needsLayout: true }),
      ...(frame.canvas !== undefined && { canvas: frame.canvas }),
      ...(frame.zones !== undefined && { zones: frame.zones }),
      ...(rectangles.length > 0 && {
        groups: rectangles.map(({ name, color: _color, ...box }) => ({
          ...(isText(name) && { id: idOf.get(name) }),
          ...box,
        })),
      }),
      ...(layout?.routes !== undefined && { routes }),
    },
  } as unknown as StoredDiagram
}

/** Gives the groups, which were known by their names alone, ids of their own; the first of a name is kept. */
export function groupIds(
  rectangles: readonly OldRecord[],
  placements: readonly OldRecord[],
): { groups: BoardGroup[]; idOf: ReadonlyMap<string, string> } {
  const taken = new Set<string>()
  const byName = new Map<string, BoardGroup>()
  const claim = (name: unknown, color?: unknown) => {
    if (!isText(name) || byName.has(name)) return
    byName.set(name, { id: claimKey(name, taken), name, ...(isText(color) && { color }) })
  }
  for (const { name, color } of rectangles) claim(name, color)
  for (const { domainGroup } of placements) claim(domainGroup)

  const groups = [...byName.values()]
  return { groups, idOf: new Map(groups.map(({ id, name }) => [name, id])) }
}

function routeFromV3({ connectionId, waypoints, ...fields }: OldRecord): RouteRow[] {
  if (!isText(connectionId)) return []
  const bends = Array.isArray(waypoints) ? waypoints : []
  return [{ relationId: connectionId, waypoints: bends, ...fields } as RouteRow]
}

/** The records of a list that may be absent. */
export function rows(value: unknown): OldRecord[] {
  return Array.isArray(value) ? value.filter(isPlainRecord) : []
}

function isNumber(value: unknown): value is number {
  return typeof value === 'number'
}
