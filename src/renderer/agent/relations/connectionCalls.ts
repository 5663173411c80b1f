import { type Command, transaction } from '#renderer/model/commands/command.ts'
import { patched } from '#renderer/model/commands/recordChanges.ts'
import { acceptImplied, impliedInterfacesOn } from '#renderer/model/elements/impliedInterfaces.ts'
import { newLine } from '#renderer/model/elements/landings.ts'
import { partsLetGo } from '#renderer/model/elements/partsLetGo.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { storedForm } from '#renderer/model/kinds/workingModel.ts'
import { type AgentAnswer, refused } from '#shared/agentTools/agentAnswer.ts'

import { type CallArguments, type Calls, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { elementHere } from '../writes/elementHere.ts'
import { recordNamed } from '../writes/recordNamed.ts'
import { relationPatch } from './relationPatch.ts'
import { sameLabel } from './sameLabel.ts'

export const connectionCalls = {
  connect: { change: connect },
  'connection.remove': { change: removeConnection },
  'connection.update': { change: updateConnection },
  'connections.remove': { change: removeConnections },
  'connections.update': { change: updateConnections },
  'interface.accept': { change: acceptInterface },
} satisfies Calls

function connect(
  { sourceId, targetId, ...fields }: CallArguments<'connect'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const { model, ids } = view
  const { elements } = model
  const source = elementHere(sourceId, view)
  if ('refusal' in source) return source
  const target = elementHere(targetId, view)
  if ('refusal' in target) return target
  if (source === target) return refused('agent.badArguments', 'a connection needs two different elements')

  const ends = { sourceId: source.id, targetId: target.id }
  const line = newLine({ id: ids.connection(), ...ends }, storedForm(model).relations, elements)
  const patch = relationPatch(fields, line)
  if ('refusal' in patch) return patch
  const { record: relation } = patched(line, patch)
  const { id, refines } = relation
  return prepared(
    { type: 'relation.create', relation },
    { id, ...ends, refines, ...sameLabel(relation, view) },
  )
}

function updateConnection(
  { id, ...fields }: CallArguments<'connection.update'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const held = connectionNamed(id, view)
  if ('refusal' in held) return held
  const patch = relationPatch(fields, held)
  if ('refusal' in patch) return patch
  const freed = freedBy(new Map([[held.id, patched(held, patch).record]]), view)
  const commands = [{ type: 'relation.update', id, patch }, ...freed]
  return prepared(transaction(commands), { id, changed: Object.keys(patch) })
}

function updateConnections(
  { items }: CallArguments<'connections.update'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const left = new Map<string, Relation>()
  const updated: { readonly id: string; readonly changed: readonly string[] }[] = []
  const commands = []
  for (const [at, { id, ...fields }] of (items ?? []).entries()) {
    // What an earlier item says of the same line holds for this one.
    const held = left.get(id ?? '') ?? connectionNamed(id, view)
    if ('refusal' in held) return held
    const patch = relationPatch(fields, held)
    if ('refusal' in patch) return refused(patch.refusal, `items[${at}]: ${patch.detail}`)
    left.set(held.id, patched(held, patch).record)
    updated.push({ id: held.id, changed: Object.keys(patch) })
    commands.push({ type: 'relation.update', id: held.id, patch })
  }
  return prepared(transaction([...commands, ...freedBy(left, view)]), { updated })
}

/** Lets go of what runs against an interface that now flows one way only. */
function freedBy(changed: ReadonlyMap<string, Relation>, { model }: WriteView): readonly Command[] {
  const turned = [...changed.values()].filter(
    ({ id, isBidirectional }) => isBidirectional === false && model.relations.get(id)?.isBidirectional,
  )
  const stored = storedForm(model)
  const relations = stored.relations.map((line) => changed.get(line.id) ?? line)
  return turned.flatMap((line) => partsLetGo({ ...stored, relations }, line))
}

function removeConnection(
  { id }: CallArguments<'connection.remove'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const held = connectionNamed(id, view)
  if ('refusal' in held) return held
  return prepared({ type: 'relation.delete', id }, { id, removed: true })
}

function removeConnections(
  { ids }: CallArguments<'connections.remove'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const removed = [...new Set(ids)]
  for (const id of removed) {
    const held = connectionNamed(id, view)
    if ('refusal' in held) return held
  }
  return prepared(transaction(removed.map((id) => ({ type: 'relation.delete', id }))), { removed })
}

function acceptInterface({ id }: CallArguments<'interface.accept'>, view: WriteView): Prepared | AgentAnswer {
  const held = connectionNamed(id, view)
  if ('refusal' in held) return held
  const { model, today, ids } = view
  const implied = impliedInterfacesOn(storedForm(model), today).find(({ relations }) =>
    relations.some((line) => line.id === id),
  )
  if (!implied) {
    return refused(
      'agent.badArguments',
      `${id} is not a container-level line without an application interface`,
    )
  }
  const drawn = ids.connection()
  const { sourceId, targetId, relations } = implied
  return prepared(
    acceptImplied(implied, drawn, (elementId) => model.elements.get(elementId)?.name ?? elementId),
    { id: drawn, sourceId, targetId, refinements: relations.map((line) => line.id) },
  )
}

function connectionNamed(id: string | null, { model }: WriteView) {
  return recordNamed('connection', id, (said) => model.relations.get(said))
}
