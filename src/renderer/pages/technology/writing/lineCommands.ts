import type { Command } from '#renderer/model/commands/command.ts'
import { relationLiveAt } from '#renderer/model/elements/relationLiveAt.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Relation, RelationType } from '#renderer/model/kinds/relation.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'

/** What a new line takes, in whatever scope it is written. */
export interface LineMaking {
  newId(): string
  /** The record that a scope keeps of an element which others define. */
  standInFor(id: string): Element | undefined
  /** Only what stands on this day counts as there, and the rest is left alone. */
  readonly day: string
}

/** Says that an application uses something, or no longer does. */
export function usesCommands(
  model: Model,
  make: LineMaking,
  {
    application,
    target,
    on,
  }: { readonly application: string; readonly target: string; readonly on: boolean },
): readonly Command[] {
  const held = linesFrom(model, make, application, 'uses').filter(({ targetId }) => targetId === target)
  if (!on) return held.map(({ id }) => ({ type: 'relation.delete', id }))
  return held.length > 0
    ? []
    : newLine(model, make, { type: 'uses', sourceId: application, targetId: target })
}

/**
 * Says on which platform an application runs; without one, that it does not. Of several platforms the last is meant,
 * which is the one that the landscape shows.
 */
export function hostCommands(
  model: Model,
  make: LineMaking,
  { application, platform }: { readonly application: string; readonly platform?: string | undefined },
): readonly Command[] {
  const lines = linesFrom(model, make, application, 'hostedOn')
  const held = lines.at(-1)
  if (held?.targetId === platform) return []
  const isSaid = lines.some(({ targetId }) => targetId === platform)
  if (held && (platform === undefined || isSaid)) return [{ type: 'relation.delete', id: held.id }]
  if (platform === undefined) return []
  if (!held) return newLine(model, make, { type: 'hostedOn', sourceId: application, targetId: platform })
  return [
    ...arriving(model, make, platform),
    { type: 'relation.update', id: held.id, patch: { targetId: platform } },
  ]
}

/** What takes changes of lines back in their scope, as the model stood before them. */
export function wayBack({ relations }: Model, commands: readonly Command[]): readonly Command[] {
  return commands.flatMap((command): Command[] => {
    const { type, id } = command
    if (type === 'relation.create')
      return [{ type: 'relation.delete', id: (command['relation'] as Relation).id }]
    const before = relations.get(String(id))
    if (!before) return []
    return type === 'relation.delete'
      ? [{ type: 'relation.create', relation: before }]
      : [{ type: 'relation.update', id, patch: { targetId: before.targetId } }]
  })
}

function linesFrom(
  { relations, order }: Model,
  { day }: Pick<LineMaking, 'day'>,
  application: string,
  type: RelationType,
): readonly Relation[] {
  return order.relations
    .map((id) => relations.get(id)!)
    .filter((line) => line.type === type && line.sourceId === application && relationLiveAt(line, day))
}

function newLine(model: Model, make: LineMaking, line: Omit<Relation, 'id'>): readonly Command[] {
  return [
    ...arriving(model, make, line.targetId),
    { type: 'relation.create', relation: { id: make.newId(), ...line } },
  ]
}

/** A line may only name what its scope holds. */
function arriving({ elements }: Model, { standInFor }: LineMaking, id: string): readonly Command[] {
  const element = elements.has(id) ? undefined : standInFor(id)
  return element ? [{ type: 'element.create', element }] : []
}
