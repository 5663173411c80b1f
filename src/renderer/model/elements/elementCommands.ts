import { given } from '#shared/given.ts'

import {
  type CommandRow,
  type CommandTable,
  gone,
  NOTHING,
  ok,
  type RefusalKey,
  refused,
  taken,
} from '../commands/command.ts'
import { type Patch, patched, withRow } from '../commands/recordChanges.ts'
import { each, patchWrites } from '../commands/writeKeys.ts'
import type { Element } from '../kinds/element.ts'
import type { Model } from '../kinds/workingModel.ts'
import { isRowsWithId, isRowWithId, isText } from '../lists/plainData.ts'
import { ownerFieldNamed, withOneOwner } from './applicationOwner.ts'
import { creationUndone, deleteElement, withoutLinesAndCards } from './elementDeletion.ts'
import { ELEMENT_FIELDS, elementRefusal } from './elementRefusal.ts'
import { optional } from './fieldTests.ts'
import { heldRating, ratingsRefusal, withRating } from './ratings.ts'
import { isStandIn, linked, writesFixedFields } from './standIns.ts'

export interface StandInName {
  readonly id: string
  readonly name: string
  readonly ref: string
}

/**
 * `undefined` lets the command through. The guards pass false for an element that is not there, so
 * that `apply` can answer `gone` instead of a refusal.
 */
const ownedElsewhere = (isIt: boolean): RefusalKey | undefined =>
  isIt ? 'command.ownedElsewhere' : undefined

const withElement = (model: Model, element: Element, at?: number) =>
  withRow(model, 'elements', element.id, element, at)

const create: CommandRow<{ type: string; element: Element; at?: number }> = {
  carries: { element: isRowWithId, at: optional(Number.isInteger) },
  writes: ({ element }) => [`element/${element.id}`],
  // A used id is answered with `taken` before the element is judged. `at` arrives when the undo of
  // a deletion sends this command.
  apply(model, { element: said, at }, context) {
    const { meta, put } = context
    const element = given(said)
    if (model.elements.has(element.id)) return taken
    const refusal = put ? undefined : elementRefusal(element)
    if (refusal) return refused(refusal)
    const created = withElement(model, element, at)
    // The inverse is worked out on the model that already holds the element, because lines, boards
    // or children may have named its id before it came.
    return ok(created, creationUndone(created, element, context), meta)
  },
}

const update: CommandRow<{ type: string; id: string; patch: Patch<Element> }> = {
  carries: { id: true, patch: true },
  patch: {
    keys: Object.fromEntries(ELEMENT_FIELDS.map((field) => [field, true])),
    row: (model, { id }) => model.elements.get(id),
  },
  writes: ({ id, patch }) => patchWrites(`element/${id}`, ownerFieldNamed(patch)),
  guard(model, { id, patch }) {
    const held = model.elements.get(id)
    return ownedElsewhere(held !== undefined && writesFixedFields(held, patch))
  },
  apply(model, { id, patch }, { meta, put }) {
    const held = model.elements.get(id)
    if (!held) return gone
    // A fresh patch is first reworked by `withOneOwner` against the held element; one that is put
    // back is applied as it stands.
    const { record: next, inverse } = patched(held, put ? patch : withOneOwner(held, patch))
    // `patched` hands back the held record itself when no field differs, so comparing identity is
    // enough.
    if (next === held) return ok(model, NOTHING)
    const refusal = put ? undefined : elementRefusal(next, held)
    if (refusal) return refused(refusal)
    return ok(withElement(model, next), { type: 'element.update', id, patch: inverse }, meta)
  },
}

const rate: CommandRow<{ type: string; id: string; aspect: string; value?: number }> = {
  carries: { id: true, aspect: isText },
  writes: ({ id, aspect }) => [`element/${id}/ratings/${aspect}`],
  guard(model, { id }) {
    const held = model.elements.get(id)
    return ownedElsewhere(held !== undefined && isStandIn(held))
  },
  apply(model, { id, aspect, value }, { meta, put }) {
    const held = model.elements.get(id)
    if (!held) return gone
    const before = heldRating(held.ratings, aspect)
    // Also covers taking away a rating that is not there, since both sides are then undefined.
    if (value === before) return ok(model, NOTHING)
    // Only the new rating is judged, so that one that should not be there can be taken away.
    if (!put && value !== undefined && ratingsRefusal({ kind: held.kind, ratings: { [aspect]: value } })) {
      return refused('command.badScale')
    }
    // The inverse that `patched` offers would restore the whole `ratings` record, so it is left
    // aside for one that names a single aspect, as `writes` does.
    const { record } = patched(held, { ratings: withRating(held.ratings, aspect, value) })
    // Without `value` the command takes the rating away. Going from none to 3 gives an inverse
    // without `value`; going from 2 to 3 gives one with 2.
    const inverse = { type: 'element.rate', id, aspect, ...(before !== undefined && { value: before }) }
    return ok(withElement(model, record), inverse, meta)
  },
}

const remove: CommandRow<{ type: string; id: string }> = {
  carries: { id: true },
  writes: ({ id }) => [`element/${id}`],
  apply: (model, { id }, context) => deleteElement(model, id, context),
  // Handles a batch as a whole: once the lines and cards are gone, the single deletions find none
  // of them left to take off.
  ahead: (model, commands, context) =>
    withoutLinesAndCards(
      model,
      commands.map(({ id }) => id),
      context,
    ),
}

/** Hands a definition over to another scope. */
const link: CommandRow<{ type: string; id: string; name: string; ref: string }> = {
  carries: { id: true, name: isText, ref: isText },
  writes: ({ id }) => [`element/${id}`],
  apply(model, { id, name, ref }, { meta }) {
    const held = model.elements.get(id)
    if (!held) return gone
    const patch = linked({ name, ref })
    // A stand-in that says nothing of being managed or of aspects says what a linked one does.
    const said = { isManaged: false, aspects: {}, ...held }
    if (patched(said, patch).record === said) return ok(model, NOTHING)

    // Applied to `held`, not to `said`, so that the inverse speaks of the fields as they were
    // stored, absent ones included.
    const { record, inverse } = patched(held, patch)
    return ok(withElement(model, record), { type: 'element.update', id, patch: inverse }, meta)
  },
}

/** Follows the definitions of the stand-ins in their names and places; it never makes a stand-in. */
const refresh: CommandRow<{ type: string; entries: readonly StandInName[] }> = {
  carries: { entries: areStandInNames },
  writes: ({ entries }) =>
    each(
      'element',
      entries.map(({ id }) => id),
    ),
  apply(model, { entries }, { meta }) {
    // Each entry is compared with the model as it came in, not with what an earlier entry changed.
    const stale = entries.flatMap(({ id, name, ref }) => {
      const held = model.elements.get(id)
      if (!held || held.ref === undefined || (held.name === name && held.ref === ref)) return []
      return [{ next: { ...held, name, ref }, before: { id, name: held.name, ref: held.ref } }]
    })
    if (stale.length === 0) return ok(model, NOTHING)

    const next = stale.reduce((changed, { next: element }) => withElement(changed, element), model)
    // The same command undoes the step, with the former names of just those elements that changed.
    return ok(next, { type: 'standin.refresh', entries: stale.map(({ before }) => before) }, meta)
  },
}

/**
 * Has to stay a function declaration: `refresh` reads it above while the module loads, and a
 * `const` down here would throw.
 */
function areStandInNames(value: unknown): boolean {
  return (
    isRowsWithId(value) &&
    value.every((row) => 'name' in row && 'ref' in row && isText(row.name) && isText(row.ref))
  )
}

/**
 * Inverses name these keys as plain strings, here and in the deletion code, so a renamed key must
 * be renamed there too.
 */
export const ELEMENT_COMMANDS: CommandTable = {
  'element.create': create,
  'element.delete': remove,
  'element.link': link,
  'element.rate': rate,
  'element.update': update,
  'standin.refresh': refresh,
}
