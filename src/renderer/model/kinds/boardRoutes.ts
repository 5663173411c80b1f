import { isAutoRoute } from '#renderer/geometry/lineRoutes.ts'
import { readOnce } from '#shared/readOnce.ts'

import type { LineRow, RouteGeometry, RouteRow, StoredDiagram } from './diagram.ts'

interface SplitRoutes {
  readonly lines?: readonly LineRow[]
  readonly routes?: readonly RouteGeometry[]
}

/** Joins what a stored board says of its lines with the bends that it keeps beside them. */
export function edgeRouteRows(
  lines: readonly LineRow[] = [],
  routes: readonly RouteGeometry[] = [],
): readonly RouteRow[] {
  const left = new Map(routes.map((route) => [route.relationId, route]))
  const rows = lines.map((line) => {
    const route = left.get(line.relationId)
    left.delete(line.relationId)
    return { ...line, ...geometryOf(route ?? { relationId: line.relationId, waypoints: [] }) }
  })
  return [...rows, ...[...left.values()].map(geometryOf)]
}

/**
 * The two lists of a stored board; a row that says nothing at all is kept as a bare line. The bends of lines with a row
 * of their own come first, as they will when the board is read: else it would seem changed by that alone.
 */
export const splitRoutes = readOnce((rows: readonly RouteRow[]): SplitRoutes => {
  const lines: LineRow[] = []
  const routesOfLines: RouteGeometry[] = []
  const otherRoutes: RouteGeometry[] = []
  for (const row of rows) {
    const { waypoints, labelPosition, ...line } = row
    const isPlaced = waypoints.length > 0 || labelPosition !== undefined
    const isLine = !isPlaced || Object.keys(line).length > 1
    if (isLine) lines.push(line)
    if (isPlaced) (isLine ? routesOfLines : otherRoutes).push(geometryOf(row))
  }
  const routes = [...routesOfLines, ...otherRoutes]
  return { ...(lines.length > 0 && { lines }), ...(routes.length > 0 && { routes }) }
})

const NONE: readonly never[] = []
const joinedWith = readOnce((routes: readonly RouteGeometry[]) =>
  readOnce((lines: readonly LineRow[]) => edgeRouteRows(lines, routes)),
)

/** The routes of a stored board: the same list for as long as none of them changes. */
export function edgeRoutesOf(diagram: StoredDiagram | undefined): readonly RouteRow[] {
  return joinedWith(diagram?.geometry?.routes ?? NONE)(diagram?.lines ?? NONE)
}

export function routeFor(diagram: StoredDiagram, relationId: string): RouteRow | undefined {
  return edgeRoutesOf(diagram).find((route) => route.relationId === relationId)
}

/** The lines whose routes stay as they are when a board is routed: drawn by hand, or pinned. */
export function manualRouteIds(diagram: StoredDiagram): ReadonlySet<string> {
  const manual = edgeRoutesOf(diagram).filter((route) => !isAutoRoute(route) || route.pinned)
  return new Set(manual.map(({ relationId }) => relationId))
}

export function diagramWithRoutes(diagram: StoredDiagram, rows: readonly RouteRow[]): StoredDiagram {
  if (!diagram.geometry) return diagram
  const { lines: _lines, ...rest } = diagram
  const { routes: _routes, ...geometry } = diagram.geometry
  const { lines, routes } = splitRoutes(rows)
  return { ...rest, ...(lines && { lines }), geometry: { ...geometry, ...(routes && { routes }) } }
}

function geometryOf({ relationId, waypoints, labelPosition }: RouteGeometry): RouteGeometry {
  return { relationId, waypoints, ...(labelPosition && { labelPosition }) }
}
