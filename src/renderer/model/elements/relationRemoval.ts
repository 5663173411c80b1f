import type { Command, Context } from '../commands/command.ts'
import { inOrder } from '../commands/stepOrders.ts'
import type { Relation } from '../kinds/relation.ts'
import { routesOf } from '../kinds/workingBoard.ts'
import type { Model } from '../kinds/workingModel.ts'
import { recordsNaming } from '../lists/changedMap.ts'
import { followedBy, type Removal, withoutRecords } from './removal.ts'

const refinedBy = ({ refines }: Relation) => (refines === undefined ? [] : [refines])

/** The lines that are a part of an interface. */
export function linesRefining(relations: Model['relations'], interfaceId: string): Relation[] {
  return recordsNaming(relations, refinedBy, interfaceId)
}

/**
 * Takes relations off the model and its boards. A line that refined one of them stays, and refines nothing: with
 * a name that leads nowhere it could not be changed again.
 */
export function withoutRelations(model: Model, leaving: readonly string[], context: Context): Removal {
  if (leaving.length === 0) return { model, undo: [] }

  const { relations, diagrams, order } = model
  const ids = inOrder(order, 'relations', leaving)
  const released = inOrder(
    order,
    'relations',
    ids
      .flatMap((id) => linesRefining(relations, id).map((line) => line.id))
      .filter((id) => !ids.includes(id)),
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
      ...(context.put ? [] : protocolsLeft(model, left.model, ids)),
      ...released.map((id) => ({ type: 'relation.update', id, patch: { refines: undefined } })),
      ...boards.map((diagramId) => ({ type: 'route.clear', diagramId, relationIds: ids })),
    ],
    context,
  )
  return { model: followed.model, undo: [...left.undo, ...followed.undo] }
}

/** An interface says its protocol again once no line refines it any more, or that would go with the last of them. */
function protocolsLeft(before: Model, after: Model, leaving: readonly string[]): Command[] {
  const gone = leaving.flatMap((id) => before.relations.get(id) ?? [])
  return [...new Set(gone.flatMap(refinedBy))].flatMap((id) => {
    const refined = after.relations.get(id)
    if (!refined || refined.protocol || linesRefining(after.relations, id).length > 0) return []
    const said = gone.flatMap(({ refines, protocol }) => (refines === id && protocol) || [])
    if (said.length === 0) return []
    return [{ type: 'relation.update', id, patch: { protocol: [...new Set(said)].join(', ') } }]
  })
}
