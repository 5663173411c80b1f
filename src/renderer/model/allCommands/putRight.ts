import { recordOf } from '#shared/files/jsonRecord.ts'

import { linksToGone } from '../analysis/linksToGone.ts'
import { cardsApart } from '../boards/cardsApart.ts'
import { besideItems } from '../boards/itemCommands.ts'
import { type Command, partsOf, transaction } from '../commands/command.ts'
import { type Model, recordMap, type StoredModel } from '../kinds/workingModel.ts'
import { isPlainRecord, isText } from '../lists/plainData.ts'
import { same } from '../lists/sameData.ts'
import { loopsAt } from '../organisation/units.ts'
import { idsCreatedBy } from './createdBy.ts'
import { idsRenumberedBy, numbersApart } from './numbersApart.ts'

interface MetScope {
  current(): StoredModel
  indexed(): Model
}

interface Landed {
  /** Leaves cards to whoever else may be moving them. */
  readonly onlyNew?: boolean
  /** The model that ours have landed on. */
  readonly before?: Model | undefined
}

/**
 * Where changes made here and elsewhere come together, there may stand what neither side has made: two new cards on one
 * place, two records of one number, two units under each other, a cause of what is gone, one person twice in a role.
 * Answers what puts that right.
 */
export function putRight(
  { current, indexed }: MetScope,
  ours: readonly Command[],
  { onlyNew = false, before }: Landed = {},
): Command | undefined {
  const now = indexed()
  const added = new Set(ours.flatMap(idsCreatedBy))
  const numbered = new Set([...added, ...ours.flatMap(idsRenumberedBy)])
  const commands = [
    ...(onlyNew && added.size === 0 ? [] : cardsApart(current(), onlyNew ? added : undefined)),
    ...(numbered.size === 0 ? [] : numbersApart(now, numbered)),
    ...movesUnderThemselves(now, ours).map(({ id }) => movedTo(id, before?.elements.get(id)?.parentId)),
    ...linksToGone(now, ours),
    ...saidTwice(now, ours),
    ...itemsApart(now, ours),
  ]
  if (commands.length === 0) return undefined
  return { ...transaction(commands, { undoable: false }), unattended: true }
}

/** What ours add although another record says the same by now. Only between applications may two such lines be meant. */
function saidTwice(now: Model, ours: readonly Command[]): readonly Command[] {
  const without = (record: unknown) => ({ ...recordOf(record), id: undefined })
  const isThereTwice = (records: Iterable<unknown>, record: unknown) =>
    [...records].filter((other) => same(without(other), without(record))).length > 1
  return ours.flatMap(partsOf).flatMap(({ type, assignment, relation }) => {
    if (type === 'assignment.add' && isThereTwice(recordMap(now, 'assignments').values(), assignment)) {
      return [{ type: 'assignment.remove', id: recordOf(assignment).id }]
    }
    const isLine = type === 'relation.create' && recordOf(relation).type !== 'flow'
    if (!isLine || !isThereTwice(now.relations.values(), relation)) return []
    return [{ type: 'relation.delete', id: recordOf(relation).id }]
  })
}

/** New notes and pictures of a poster, a step aside of those that lie exactly there. */
function itemsApart(now: Model, ours: readonly Command[]): readonly Command[] {
  return ours.flatMap(partsOf).flatMap(({ type, diagramId, item }) => {
    const board = type === 'poster.item.add' ? now.diagrams.get(String(diagramId)) : undefined
    const place = board?.itemPlaces?.get(String(recordOf(item).id))
    const free = place && besideItems(board, place)
    return free === place ? [] : [{ type: 'poster.item.place', diagramId, place: free }]
  })
}

/** Of the moves that the commands make, those by which an element now stands above itself, since others moved it too. */
export function movesUnderThemselves(now: Model, commands: readonly Command[]) {
  return commands.flatMap(partsOf).flatMap(({ id, patch }) => {
    const parentId = isPlainRecord(patch) ? patch['parentId'] : undefined
    if (!isText(id) || !isText(parentId) || !loopsAt([...now.elements.values()], id)) return []
    return [movedTo(id, parentId)]
  })
}

const movedTo = (id: string, parentId: string | undefined) => ({
  type: 'element.update',
  id,
  patch: { parentId },
})
