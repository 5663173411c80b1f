import { isDay, today } from '#renderer/model/days/storedDays.ts'
import type { StoredModel } from '#renderer/model/lists/workingModel.ts'
import type { Relation, RelationType } from '#renderer/model/relations/relation.ts'

/** The model without the lines that have ended: those say how things were, and no picker changes them. */
export function modelNow(model: StoredModel, day = today()): StoredModel {
  const ended = ({ validUntil }: Relation) => isDay(validUntil) && validUntil < day
  return { ...model, relations: model.relations.filter((line) => !ended(line)) }
}

/** What an element points at by lines of one type, each once. */
export function targetsOf(
  { relations }: StoredModel,
  type: RelationType,
  sourceId: string,
): readonly string[] {
  const lines = relations.filter((line) => line.type === type && line.sourceId === sourceId)
  return [...new Set(lines.map(({ targetId }) => targetId))]
}
