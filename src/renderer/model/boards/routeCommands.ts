import { hasRouteContent } from '#renderer/geometry/lineRoutes.ts'

import type { Command, CommandRow, CommandTable } from '../commands/command.ts'
import { each } from '../commands/writeKeys.ts'
import type { RouteRow } from '../kinds/diagram.ts'
import { type Diagram, routesOf } from '../kinds/workingBoard.ts'
import { isPlainRecord, isText, isTextList } from '../lists/plainData.ts'
import { changeBoard, layInverse, layRows, type Stood, takeRows } from './boardRows.ts'
import { withRoutes } from './changedBoard.ts'

const isRoute = (value: unknown) =>
  isPlainRecord(value) && isText(value.relationId) && Array.isArray(value.waypoints)

const rowsOf = (board: Diagram) => ({ by: routesOf(board), order: board.order.routes })
const sayClear = (diagramId: string, relationIds: readonly string[]): Command => ({
  type: 'route.clear',
  diagramId,
  relationIds,
})
const saySet = (diagramId: string, { rows, at }: Stood<RouteRow>): Command => ({
  type: 'route.set',
  diagramId,
  routes: rows,
  at,
})

const set: CommandRow<{ type: string; diagramId: string; routes: readonly RouteRow[]; at?: unknown }> = {
  carries: { diagramId: true, routes: (value) => Array.isArray(value) && value.every(isRoute) },
  writes: ({ diagramId, routes }) =>
    each(
      `diagram/${diagramId}/route`,
      routes.map(({ relationId }) => relationId),
    ),
  apply: (model, { diagramId, routes, at }, context) =>
    changeBoard(model, diagramId, context, (board) => {
      const applies = ({ relationId }: RouteRow) => context.put || model.relations.has(relationId)
      const laid = layRows(rowsOf(board), routes, { idOf: ({ relationId }) => relationId, applies, at })
      return (
        laid && {
          board: withRoutes(board, laid),
          inverse: layInverse(laid, {
            remove: (ids) => sayClear(diagramId, ids),
            set: (stood) => saySet(diagramId, stood),
          }),
        }
      )
    }),
}

const clear: CommandRow<{ type: string; diagramId: string; relationIds: readonly string[] }> = {
  carries: { diagramId: true, relationIds: isTextList },
  writes: ({ diagramId, relationIds }) => each(`diagram/${diagramId}/route`, relationIds),
  apply: (model, { diagramId, relationIds }, context) =>
    changeBoard(model, diagramId, context, (board) => {
      const left = takeRows(rowsOf(board), relationIds)
      return left && { board: withRoutes(board, left), inverse: saySet(diagramId, left.taken) }
    }),
}

/** A route that no longer says anything is cleared, never set empty. */
export const ROUTE_COMMANDS: CommandTable = { 'route.clear': clear, 'route.set': set }

/** Stores routes; those that say nothing leave the board, and their lines run as the router leads them. */
export function routeCommands(diagramId: string, rows: readonly RouteRow[]): readonly Command[] {
  const routes = rows.filter(hasRouteContent)
  const relationIds = rows.filter((row) => !hasRouteContent(row)).map(({ relationId }) => relationId)
  return [
    ...(relationIds.length > 0 ? [{ type: 'route.clear', diagramId, relationIds }] : []),
    ...(routes.length > 0 ? [{ type: 'route.set', diagramId, routes }] : []),
  ]
}
