import type { LineRow, RouteGeometry, RouteRow } from './diagram.ts'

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

/** The two lists of a stored board; a row that says nothing at all is kept as a bare line. */
export function splitRoutes(rows: readonly RouteRow[]): {
  lines?: readonly LineRow[]
  routes?: readonly RouteGeometry[]
} {
  const lines: LineRow[] = []
  const routes: RouteGeometry[] = []
  for (const row of rows) {
    const { waypoints, labelPosition, ...line } = row
    const isPlaced = waypoints.length > 0 || labelPosition !== undefined
    if (isPlaced) routes.push(geometryOf(row))
    if (!isPlaced || Object.keys(line).length > 1) lines.push(line)
  }
  return { ...(lines.length > 0 && { lines }), ...(routes.length > 0 && { routes }) }
}

function geometryOf({ relationId, waypoints, labelPosition }: RouteGeometry): RouteGeometry {
  return { relationId, waypoints, ...(labelPosition && { labelPosition }) }
}
