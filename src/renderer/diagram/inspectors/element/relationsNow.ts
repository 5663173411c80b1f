import type { RelationType } from '#renderer/model/kinds/relation.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { hasEnded } from '#renderer/model/technology/technologyLines.ts'

/** The model without the lines that have ended: those say how things were, and no picker changes them. */
export function modelNow(model: StoredModel, day = today()): StoredModel {
  return { ...model, relations: model.relations.filter((line) => !hasEnded(line, day)) }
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
