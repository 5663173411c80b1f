import type { Context } from '../commands/command.ts'
import { followedBy, type Removal, withoutRecords } from '../elements/removal.ts'
import { inOrder } from '../lists/indexed.ts'
import { routesOf } from '../lists/workingBoard.ts'
import type { Model } from '../lists/workingModel.ts'
import type { Relation } from './relation.ts'

/**
 * Takes relations off the model and its boards. A line that refined one of them stays, and refines nothing: with
 * a name that leads nowhere it could not be changed again.
 */
export function withoutRelations(
  model: Model,
  isLeaving: (relation: Relation) => boolean,
  context: Context,
): Removal {
  const { relations, diagrams, order } = model
  const leaving: string[] = []
  const refining: Relation[] = []
  relations.forEach((relation) => {
    if (isLeaving(relation)) leaving.push(relation.id)
    else if (relation.refines !== undefined) refining.push(relation)
  })
  if (leaving.length === 0) return { model, undo: [] }

  const ids = inOrder(leaving, order.relations)
  const gone = new Set(ids)
  const released = inOrder(
    refining.filter(({ refines = '' }) => gone.has(refines)).map(({ id }) => id),
    order.relations,
  )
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
