import type { Command } from '../commands/command.ts'
import { technologyEndsRefusal } from '../elements/relationRefusals.ts'
import type { Element } from '../kinds/element.ts'
import { isTechnology } from '../kinds/elementKinds.ts'
import type { Relation } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { isDay } from '../kinds/storedDays.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import type { IdPolicy } from '../lists/ids.ts'

/*
 * What pickers say of the technology of an element. A line that has ended says how things were: it is neither
 * changed nor taken away, and a new one stands beside it.
 */

/** Where all of these edits find the model, and the day on which they are made. */
export interface TechnologyAt {
  readonly model: StoredModel
  readonly ids: IdPolicy
  readonly today: string
}

/** All of it lands together. An edit with nothing to do is no edit. */
interface LinesEdit {
  readonly commands: readonly Command[]
}

/** Without a platform the element is hosted nowhere. */
export function setHostedOn(
  at: TechnologyAt,
  elementId: string,
  platformId?: string,
  standIn?: Element,
): LinesEdit | undefined {
  const [held] = linesNow(at, 'hostedOn', { sourceId: elementId })
  if (!platformId) return held && { commands: [deletes(held)] }
  if (held?.targetId === platformId) return undefined

  const isBrought = standIn?.id === platformId && !holds(at.model, platformId)
  return {
    commands: [
      ...(isBrought ? [brings(standIn)] : []),
      held
        ? { type: 'relation.update', id: held.id, patch: { targetId: platformId } }
        : creates(at, 'hostedOn', elementId, platformId),
    ],
  }
}

/** Answers also the targets that the element cannot use. */
export function setUses(
  at: TechnologyAt,
  elementId: string,
  targetIds: readonly string[],
  standIns: readonly Element[] = [],
): { readonly edit?: LinesEdit; readonly refused: readonly string[] } {
  const { model } = at
  const elements = recordsById(model.elements)
  const wanted = new Set(targetIds.filter((id) => id !== elementId))
  const lines = linesNow(at, 'uses', { sourceId: elementId })
  const used = new Set(lines.map(({ targetId }) => targetId))

  const standInFor = (id: string) => standIns.find((each) => each.id === id && isTechnology(each))
  const mayUse = (id: string) =>
    elements.has(id)
      ? !technologyEndsRefusal({ type: 'uses', sourceId: elementId, targetId: id }, elements)
      : standInFor(id) !== undefined
  const added = [...wanted].filter((id) => !used.has(id))
  const taken = added.filter(mayUse)
  const brought = taken.flatMap((id) => (elements.has(id) ? [] : (standInFor(id) ?? [])))

  const commands = [
    ...brought.map(brings),
    ...lines.filter(({ targetId }) => !wanted.has(targetId)).map(deletes),
    ...taken.map((id) => creates(at, 'uses', elementId, id)),
  ]
  return {
    ...(commands.length > 0 && { edit: { commands } }),
    refused: added.filter((id) => !mayUse(id)),
  }
}

/** The services that a platform offers, and no others. */
export function setRealises(
  at: TechnologyAt,
  platformId: string,
  serviceIds: readonly string[],
): LinesEdit | undefined {
  const lines = linesNow(at, 'realises', { sourceId: platformId })
  const wanted = new Set(serviceIds)
  const offered = new Set(lines.map(({ targetId }) => targetId))
  const commands = [
    ...lines.filter(({ targetId }) => !wanted.has(targetId)).map(deletes),
    ...[...wanted].filter((id) => !offered.has(id)).map((id) => creates(at, 'realises', platformId, id)),
  ]
  return commands.length > 0 ? { commands } : undefined
}

/** Without an actor nobody maintains the element. */
export function setMaintainedBy(
  at: TechnologyAt,
  elementId: string,
  actorId?: string,
): LinesEdit | undefined {
  const [held] = linesNow(at, 'assigned', { targetId: elementId })
  if (!actorId) return held && { commands: [deletes(held)] }
  if (held?.sourceId === actorId) return undefined
  return {
    commands: [
      held
        ? { type: 'relation.update', id: held.id, patch: { sourceId: actorId } }
        : creates(at, 'assigned', actorId, elementId),
    ],
  }
}

export function hasEnded({ validUntil }: Pick<Relation, 'validUntil'>, today: string): boolean {
  return isDay(validUntil) && validUntil < today
}

function linesNow(
  { model, today }: TechnologyAt,
  type: Relation['type'],
  { sourceId, targetId }: Partial<Pick<Relation, 'sourceId' | 'targetId'>>,
): readonly Relation[] {
  return model.relations.filter(
    (line) =>
      line.type === type &&
      (sourceId === undefined || line.sourceId === sourceId) &&
      (targetId === undefined || line.targetId === targetId) &&
      !hasEnded(line, today),
  )
}

function holds({ elements }: StoredModel, id: string): boolean {
  return elements.some((element) => element.id === id)
}

const brings = (element: Element): Command => ({ type: 'element.create', element })
const deletes = ({ id }: Relation): Command => ({ type: 'relation.delete', id })
const creates = (
  { ids }: TechnologyAt,
  type: Relation['type'],
  sourceId: string,
  targetId: string,
): Command => ({ type: 'relation.create', relation: { id: ids.connection(), type, sourceId, targetId } })
