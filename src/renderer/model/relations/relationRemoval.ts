import type { Context } from '../commands/command.ts'
import { followedBy, type Removal, withoutRecords } from '../elements/removal.ts'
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
  const leaving = new Set<string>()
  const refining: Relation[] = []
  for (const id of order.relations) {
    const relation = relations.get(id)
    if (relation && isLeaving(relation)) leaving.add(id)
    else if (relation?.refines !== undefined) refining.push(relation)
  }
  if (leaving.size === 0) return { model, undo: [] }

  const ids = [...leaving]
  const released = refining.filter(({ refines = '' }) => leaving.has(refines))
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
      ...released.map(({ id }) => ({ type: 'relation.update', id, patch: { refines: undefined } })),
      ...boards.map((diagramId) => ({ type: 'route.clear', diagramId, relationIds: ids })),
    ],
    context,
  )
  return { model: followed.model, undo: [...left.undo, ...followed.undo] }
}
