import { cardsApart } from '../boards/cardsApart.ts'
import { type Command, transaction } from '../commands/command.ts'
import type { Model, StoredModel } from '../kinds/workingModel.ts'
import { idsCreatedBy } from './createdBy.ts'
import { idsRenumberedBy, numbersApart } from './numbersApart.ts'

interface MetScope {
  current(): StoredModel
  indexed(): Model
}

/**
 * Where changes made here and elsewhere come together, two new cards may lie on one place, or two new records bear
 * one number. Answers what parts them, if anything does. `onlyNew` leaves cards to whoever else may be moving them.
 */
export function partNew(
  { current, indexed }: MetScope,
  ours: readonly Command[],
  { onlyNew = false } = {},
): Command | undefined {
  const added = new Set(ours.flatMap(idsCreatedBy))
  const numbered = new Set([...added, ...ours.flatMap(idsRenumberedBy)])
  if (onlyNew && numbered.size === 0) return undefined
  const commands = [
    ...cardsApart(current(), onlyNew ? added : undefined),
    ...numbersApart(indexed(), numbered),
  ]
  if (commands.length === 0) return undefined
  return { ...transaction(commands, { undoable: false }), unattended: true }
}
