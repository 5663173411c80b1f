import type { Command } from '../commands/command.ts'
import type { Relation } from '../kinds/relation.ts'
import { fromArrays, type StoredModel } from '../kinds/workingModel.ts'
import { refinementsOf } from './landings.ts'
import { relationRefusal } from './relationRefusals.ts'

/** An interface that now runs elsewhere lets go of the lines between containers that do not: they are lines of their own. */
export function partsLetGo(model: StoredModel, changed: Relation): readonly Command[] {
  const parts = refinementsOf(model.relations, changed.id)
  if (parts.length === 0) return []
  const relations = model.relations.map((line) => (line.id === changed.id ? changed : line))
  const after = fromArrays({ ...model, relations })
  return parts
    .filter((line) => relationRefusal(after, line) !== undefined)
    .map(({ id }) => ({ type: 'relation.update', id, patch: { refines: undefined } }))
}
