import type { Command } from '#renderer/model/commands/command.ts'
import { refinementsOf } from '#renderer/model/elements/landings.ts'
import { relationRefusal } from '#renderer/model/elements/relationRefusals.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { fromArrays, type StoredModel } from '#renderer/model/kinds/workingModel.ts'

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
