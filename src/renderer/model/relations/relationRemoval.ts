import type { Context } from '../commands/command.ts'
import { followedBy, type Removal, withoutRecords } from '../elements/removal.ts'
import { routesOf } from '../lists/workingBoard.ts'
import type { Model } from '../lists/workingModel.ts'

/**
 * Takes relations off the model and its boards. A line that refined one of them stays, and refines nothing: with
 * a name that leads nowhere it could not be changed again.
 */
export function withoutRelations(model: Model, ids: readonly string[], context: Context): Removal {
  if (ids.length === 0) return { model, undo: [] }

  const { relations, diagrams, order } = model
  const leaving = new Set(ids)
  const released = order.relations.filter((id) => {
    const refines = relations.get(id)?.refines
    return refines !== undefined && leaving.has(refines) && !leaving.has(id)
  })
  const boards = order.diagrams.filter((id) => {
    const board = diagrams.get(id)
    return board !== undefined && ids.some((relationId) => routesOf(board).has(relationId))
  })

  const left = withoutRecords(model, 'relations', ids, (relation, at) => ({
    type: 'relation.create',
    relation,
    at,
  }))
  const followed = followedBy(
    left.model,
    [
      ...released.map((id) => ({ type: 'relation.update', id, patch: { refines: undefined } })),
      ...boards.map((diagramId) => ({ type: 'route.clear', diagramId, relationIds: ids })),
    ],
    context,
  )
  return { model: followed.model, undo: [...left.undo, ...followed.undo] }
}
