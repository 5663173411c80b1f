import { clearedRoute, hasRouteContent, isAutoRoute } from '#renderer/geometry/lineRoutes.ts'
import { placeOn } from '#renderer/model/boards/boardCommands.ts'
import { routeCommands } from '#renderer/model/boards/routeCommands.ts'
import type { Command, StepFields } from '#renderer/model/commands/command.ts'
import { edgeRoutesOf, routeFor } from '#renderer/model/kinds/boardRoutes.ts'
import type { RouteRow, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { placedNodes } from '#renderer/model/kinds/placements.ts'
import { same } from '#renderer/model/lists/sameData.ts'

import type { TidyResult } from '../routing/tidyResult.ts'
import { edgeRoutesEqual } from './storedRoutes.ts'

/** What a layout says of its step. */
export interface RunFields extends StepFields {
  /** Nobody asked for it. */
  readonly unattended?: true
  /** Once it is aborted, the layout is not written any more. */
  readonly signal?: AbortSignal
}

/**
 * Writes what a layout answers onto the board as it stands by now. What a person did to it since the layout began
 * stays: cards that left do not come back, those that were moved or filed stay so, as do groups that were moved, and
 * lines drawn by hand keep their way.
 */
export function tidyCommands(
  diagram: StoredDiagram,
  result: TidyResult,
  begun: StoredDiagram = diagram,
): readonly Command[] {
  const { id: diagramId, kind, members, geometry } = diagram
  const here = new Set(members.map(({ id }) => id))
  const movedCards = changedSince(placedNodes(diagram), placedNodes(begun))
  const placements = result.placements.filter(({ id }) => here.has(id) && !movedCards.has(id))
  const isLandscape = kind === 'layer7'
  const movedGroups = changedSince(geometry?.groups, begun.geometry?.groups)
  const boxes = isLandscape ? (result.domainGroups ?? []).filter(({ id }) => !movedGroups.has(id)) : []
  const isLaidOut = placements.length > 0 && !result.partial && geometry?.needsLayout
  const patch = {
    ...(isLaidOut && { needsLayout: undefined }),
    ...(isLandscape && result.canvas && { canvas: result.canvas }),
    ...(isLandscape && result.zones && { zones: result.zones }),
  }
  return [
    ...(placements.length > 0 ? [placeOn(diagramId, placements)] : []),
    ...(boxes.length > 0 ? [{ type: 'box.set', diagramId, boxes }] : []),
    ...(Object.keys(patch).length > 0 ? [{ type: 'board.set', diagramId, patch }] : []),
    ...routeCommands(diagramId, tidyRouteRows(diagram, result, begun)),
  ]
}

/** The cards or groups that stand otherwise than when the layout began. */
function changedSince<Row extends { readonly id: string }>(
  rows: readonly Row[] = [],
  begun: readonly Row[] = [],
): ReadonlySet<string> {
  const before = new Map(begun.map((row) => [row.id, row]))
  return new Set(rows.filter((row) => !same(row, before.get(row.id))).map(({ id }) => id))
}

/** The routes that a layout changes; one without content leaves the board. */
function tidyRouteRows(
  diagram: StoredDiagram,
  { edgeRoutes: answered, partial, routingError }: TidyResult,
  begun: StoredDiagram = diagram,
): readonly RouteRow[] {
  if (!answered && (partial || routingError !== undefined)) return []

  const stored = edgeRoutesOf(diagram)
  const drawnSince = new Set(
    stored.filter((route) => isDrawnSince(route, begun)).map(({ relationId }) => relationId),
  )
  const mayChange = ({ relationId }: RouteRow) => !drawnSince.has(relationId)
  const routed = (answered ?? []).filter((route) => hasRouteContent(route) && mayChange(route))

  const replaced = new Set(routed.map(({ relationId }) => relationId))
  const told = new Map(answered?.map((route) => [route.relationId, route]))
  const cleared = stored.filter(
    (route) =>
      mayChange(route) && !replaced.has(route.relationId) && (!partial || told.has(route.relationId)),
  )
  // The answer may have let go of a side that was fixed.
  return [...routed, ...cleared.map((route) => clearedRoute(told.get(route.relationId) ?? route))]
}

function isDrawnSince(route: RouteRow, begun: StoredDiagram): boolean {
  if (isAutoRoute(route) && !route.pinned) return false
  const before = routeFor(begun, route.relationId)
  return !before || !edgeRoutesEqual(route, before)
}
