import { patched } from '#renderer/model/commands/recordChanges.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { AgentAnswer } from '#shared/agentTools/agentAnswer.ts'

import { type CallArguments, type Calls, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { recordNamed } from '../writes/recordNamed.ts'
import { missing } from '../writes/wrong.ts'
import { connectionCalls } from './connectionCalls.ts'
import { ratingCalls } from './ratingCalls.ts'
import { relationEndsRefusal } from './relationEnds.ts'
import { relationPatch } from './relationPatch.ts'
import { sameLabel } from './sameLabel.ts'
import { useTechnology } from './technologyUse.ts'

export const relationCalls = {
  ...connectionCalls,
  ...ratingCalls,
  'relation.add': { change: addRelation },
  'relation.remove': { change: removeRelation },
  'relation.update': { change: updateRelation },
  'technology.use': { change: useTechnology },
} satisfies Calls

function addRelation(
  { type, sourceId, targetId, ...fields }: CallArguments<'relation.add'>,
  view: WriteView,
): Prepared | AgentAnswer {
  if (!type) return missing('type')
  const ends = { sourceId: sourceId ?? '', targetId: targetId ?? '' }
  const bare: Relation = { id: view.ids.connection(), type, ...ends }
  const patch = relationEndsRefusal(bare, view) ?? relationPatch(fields, bare)
  if ('refusal' in patch) return patch
  const { record: relation } = patched(bare, patch)
  return prepared(
    { type: 'relation.create', relation },
    { id: bare.id, type: bare.type, ...ends, ...sameLabel(relation, view) },
  )
}

/** Another type is held to the same rules as a new relation, and only units interact in some mode. */
function updateRelation(
  { id, type, ...fields }: CallArguments<'relation.update'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const held = relationNamed(id, view)
  if ('refusal' in held) return held
  const next = { ...held, type: type ?? held.type }
  const said = (type && relationEndsRefusal({ ...bareOf(next), type }, view)) || relationPatch(fields, next)
  if ('refusal' in said) return said
  const patch = {
    ...said,
    ...(type && { type }),
    ...(next.type !== 'interacts' && held.mode !== undefined && { mode: undefined }),
  }
  return prepared({ type: 'relation.update', id, patch }, { id, changed: Object.keys(patch) })
}

const bareOf = ({ id, sourceId, targetId }: Relation) => ({ id, sourceId, targetId })

function removeRelation({ id }: CallArguments<'relation.remove'>, view: WriteView): Prepared | AgentAnswer {
  const held = relationNamed(id, view)
  if ('refusal' in held) return held
  return prepared({ type: 'relation.delete', id }, { id, type: held.type, removed: true })
}

function relationNamed(id: string | null, { model }: WriteView) {
  return recordNamed('relation', id, (said) => model.relations.get(said))
}
