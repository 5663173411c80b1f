import { linksToGone } from '../analysis/linksToGone.ts'
import { cardsApart } from '../boards/cardsApart.ts'
import { type Command, partsOf, transaction } from '../commands/command.ts'
import type { Model, StoredModel } from '../kinds/workingModel.ts'
import { isPlainRecord, isText } from '../lists/plainData.ts'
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
 * place, two records of one number, two units under each other, a cause of what is gone. Answers what puts that right.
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
  ]
  if (commands.length === 0) return undefined
  return { ...transaction(commands, { undoable: false }), unattended: true }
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
