import { given } from '#shared/given.ts'

import {
  type Answer,
  type Command,
  type CommandRow,
  type CommandTable,
  type Context,
  gone,
  NOTHING,
  ok,
  refused,
  reverse,
  taken,
  transaction,
  unreadable,
} from '../commands/command.ts'
import { type Patch, patched, withRow } from '../commands/recordChanges.ts'
import { patchWrites } from '../commands/writeKeys.ts'
import { isRelationType, type Relation } from '../kinds/relation.ts'
import type { Model } from '../kinds/workingModel.ts'
import { isRowWithId, isText } from '../lists/plainData.ts'
import { type FieldTests, isFlag, isIntact, optional } from './fieldTests.ts'
import { relationRefusal } from './relationRefusals.ts'
import { withoutRelations } from './relationRemoval.ts'
import { followedBy } from './removal.ts'

const HOLDS: FieldTests<Omit<Relation, 'id'>> = {
  type: isRelationType,
  sourceId: isText,
  targetId: isText,
  label: optional(isText),
  protocol: optional(isText),
  technology: optional(isText),
  refines: optional(isText),
  validFrom: optional(isText),
  validUntil: optional(isText),
  certainty: optional(isText),
  isBidirectional: optional(isFlag),
  mode: optional(isText),
  color: optional(isText),
  lineStyle: optional(isText),
  routing: optional(isText),
  sourceArrowhead: optional(isText),
  targetArrowhead: optional(isText),
}

/** What "relation.update" may change. */
const RELATION_FIELDS = Object.keys(HOLDS) as readonly (keyof typeof HOLDS)[]

const PATCH_KEYS = Object.fromEntries(RELATION_FIELDS.map((field) => [field, true as const]))

const create: CommandRow<{ type: string; relation: Relation; at?: number }> = {
  carries: { relation: isRowWithId, at: optional(Number.isInteger) },
  writes: ({ relation }) => [`relation/${relation.id}`],
  apply(model, { relation, at }, context) {
    const next = given(relation)
    const { elements, relations } = model
    if (!context.put) {
      if (!isIntact(HOLDS, next)) return unreadable
      // One end is enough: another scope may define the other.
      if (!elements.has(next.sourceId) && !elements.has(next.targetId)) return gone
    }
    if (relations.has(next.id)) return taken
    const refusal = context.put ? undefined : relationRefusal(model, next)
    if (refusal) return refused(refusal)

    const landed = withRow(model, 'relations', next.id, next, at)
    const inverse = { type: 'relation.delete', id: next.id }
    return context.put ? ok(landed, inverse, context.meta) : withProtocolMoved(landed, next, inverse, context)
  },
}

const update: CommandRow<{ type: string; id: string; patch: Patch<Relation> }> = {
  carries: { id: true, patch: true },
  patch: { keys: PATCH_KEYS, row: (model, { id }) => model.relations.get(id) },
  writes: ({ id, patch }) => patchWrites(`relation/${id}`, patch),
  apply(model, { id, patch }, context) {
    const held = model.relations.get(id)
    if (!held) return gone
    const { record: next, inverse: before } = patched(held, patch)
    if (next === held) return ok(model, NOTHING)
    if (!context.put) {
      if (!isIntact(HOLDS, next, held)) return unreadable
      const refusal = relationRefusal(model, next, held)
      if (refusal) return refused(refusal)
    }

    const landed = withRow(model, 'relations', id, next)
    const inverse = { type: 'relation.update', id, patch: before }
    return context.put || next.refines === held.refines
      ? ok(landed, inverse, context.meta)
      : withProtocolMoved(landed, next, inverse, context)
  },
}

const remove: CommandRow<{ type: string; id: string }> = {
  carries: { id: true },
  writes: ({ id }) => [`relation/${id}`],
  apply(model, { id }, context) {
    if (!model.relations.has(id)) return gone
    const removal = withoutRelations(model, [id], context)
    return ok(removal.model, transaction(removal.undo), context.meta)
  },
}

export const RELATION_COMMANDS: CommandTable = {
  'relation.create': create,
  'relation.delete': remove,
  'relation.update': update,
}

/**
 * The lines that refine an interface say its protocol, so it leaves the interface. A line that says none takes it
 * over, or it would be lost.
 */
function withProtocolMoved(model: Model, landing: Relation, inverse: Command, context: Context): Answer {
  const refined = landing.refines === undefined ? undefined : model.relations.get(landing.refines)
  if (!refined?.protocol) return ok(model, inverse, context.meta)

  const says = ({ id }: Relation, protocol: string | undefined) => ({
    type: 'relation.update',
    id,
    patch: { protocol },
  })
  const moved = followedBy(
    model,
    [says(refined, undefined), ...(landing.protocol ? [] : [says(landing, refined.protocol)])],
    context,
  )
  return ok(moved.model, reverse([inverse, ...moved.undo]), context.meta)
}
