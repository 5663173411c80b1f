import { isCauseMerged } from '../analysis/causes.ts'
import type { Command } from '../commands/command.ts'
import { plainCommands, type PlainList } from '../commands/plainFamily.ts'
import { replacement } from '../commands/recordChanges.ts'
import { choicesAccepted } from '../evaluations/evaluationCommands.ts'
import type { Cause } from '../kinds/cause.ts'
import type { Comment } from '../kinds/comment.ts'
import type { Decision } from '../kinds/decision.ts'
import {
  causesOf,
  commentsOf,
  decisionList,
  evaluationsOf,
  type Model,
  recordsIn,
  type WorkingRecords,
} from '../kinds/workingModel.ts'
import { same } from '../lists/sameData.ts'

/** The commands that turn a list into the wanted one. They move nothing: added records go last. */
export function listToCommands<L extends PlainList>(
  model: Model,
  list: L,
  wanted: readonly WorkingRecords[L][],
): Command[] {
  const { by, order } = recordsIn(model, list)
  const say = plainCommands(list)
  const kept = new Set(wanted.map(({ id }): string => id))
  const changes = wanted.flatMap((record) => {
    const held = by.get(record.id)
    if (!held) return [say.add(record)]
    return same(held, record) ? [] : [say.update(record.id, replacement(held, record))]
  })
  return [...order.filter((id) => !kept.has(id)).map(say.remove), ...changes]
}

const toCommands =
  <L extends PlainList>(list: L) =>
  (model: Model, wanted: readonly WorkingRecords[L][]) =>
    listToCommands(model, list, wanted)

export const observationsToCommands = toCommands('observations')
export const solutionsToCommands = toCommands('solutions')
export const experimentsToCommands = toCommands('experiments')
export const citationsToCommands = toCommands('citations')

/** The decisions as they are to stand, with what those that are accepted now choose for their evaluations. */
export function decisionsChanged(model: Model, wanted: readonly Decision[]): Command[] {
  return [
    ...listToCommands(model, 'decisions', wanted),
    ...choicesAccepted(evaluationsOf(model), decisionList(model), wanted),
  ]
}

/**
 * Causes that are merged away go before the others: while they still explain the survivor, it may not become a
 * root cause.
 */
export function causesToCommands(model: Model, wanted: readonly Cause[]): Command[] {
  const held = causesOf(model)
  const mergesNow = (cause: Cause) => {
    const before = held.get(cause.id)
    return before !== undefined && isCauseMerged(cause) && !isCauseMerged(before)
  }
  return listToCommands(model, 'causes', [
    ...wanted.filter(mergesNow),
    ...wanted.filter((cause) => !mergesNow(cause)),
  ])
}

/** A changed comment is taken out and put back whole, at its wanted place. */
export function commentsToCommands(model: Model, wanted: readonly Comment[]): Command[] {
  const held = commentsOf(model)
  const wantedBy = new Map(wanted.map((comment) => [comment.id, comment]))
  const takes = model.order.comments
    .filter((id) => !same(held.get(id), wantedBy.get(id)))
    .map((id): Command => ({ type: 'comment.take', id }))
  const adds = wanted.flatMap((comment, at): Command[] =>
    same(held.get(comment.id), comment) ? [] : [{ type: 'comment.add', comment, at }],
  )
  return [...takes, ...adds]
}
