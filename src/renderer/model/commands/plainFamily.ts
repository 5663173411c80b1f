import { given } from '#shared/given.ts'

import { KINDS, nextNumber, type RecordListName } from '../kinds/recordLists.ts'
import { type Model, recordMap, type WorkingRecords } from '../kinds/workingModel.ts'
import { isPlainRecord, isRowWithId, isText } from '../lists/plainData.ts'
import {
  type Command,
  type CommandRow,
  gone,
  NOTHING,
  ok,
  type RefusalKey,
  refused,
  taken,
  unreadable,
} from './command.ts'
import { type Patch, patched, withoutRows, withRow } from './recordChanges.ts'
import { placeOf } from './stepOrders.ts'
import { patchWrites } from './writeKeys.ts'

/** The lists whose records are added, updated and removed by the same three commands. */
export type PlainList = {
  [L in RecordListName]: (typeof KINDS)[L]['commands'] extends { payload: string } ? L : never
}[RecordListName]

type Family<L extends PlainList> = {
  readonly [T in `${(typeof KINDS)[L]['kind']}.${'add' | 'update' | 'remove'}`]: CommandRow
}

interface Rules<R> {
  /** What an update may change. */
  readonly fields: { readonly [K in keyof R]?: true }
  /** The fields that everybody reads as lists of records or texts, without asking whether they are there. */
  readonly lists?: readonly (keyof R)[]
  /** Gives an added record or a patch the form in which it lands. */
  settles?(said: Patch<R>): Patch<R>
  /** Why the record may not become so; `held` and `patch` are there for an update. */
  refuses?(change: { model: Model; next: R; held?: R; patch?: Patch<R> }): RefusalKey | undefined
}

export function plainCommands<L extends PlainList>(list: L) {
  const { kind, commands } = KINDS[list]
  return {
    add: (record: WorkingRecords[L]): Command => ({ type: `${kind}.add`, [commands.payload]: record }),
    update: (id: string, patch: Patch<WorkingRecords[L]>): Command => ({ type: `${kind}.update`, id, patch }),
    remove: (id: string): Command => ({ type: `${kind}.remove`, id }),
  }
}

export function plainFamily<L extends PlainList>(list: L, rules: Rules<WorkingRecords[L]>): Family<L> {
  type R = WorkingRecords[L]
  const { kind, commands } = KINDS[list]
  const say = plainCommands(list)
  /** Of records put back too: what comes from elsewhere only says that it stood so. */
  const isBroken = (next: R, patch: Patch<R> = next) =>
    rules.lists?.some((field) => (patch === next || Object.hasOwn(patch, field)) && !isList(next[field])) ??
    false

  const add: CommandRow = {
    carries: { [commands.payload]: isRowWithId },
    writes: (command) => [`${kind}/${(command[commands.payload] as R).id}`],
    apply(model, command, context) {
      const said = command[commands.payload] as R
      const next = given(context.put ? said : numbered(model, list, rules.settles?.(said) ?? said)) as R
      if (recordMap(model, list).has(next.id)) return taken
      if (isBroken(next)) return unreadable
      const refusal = context.put ? undefined : rules.refuses?.({ model, next })
      if (refusal) return refused(refusal)

      const landed = withRow(model, list, next.id, next, command.at as number | undefined)
      return ok(landed, say.remove(next.id), context.meta)
    },
  }

  const update: CommandRow<{ type: string; id: string; patch: Patch<R> }> = {
    carries: { id: true, patch: true },
    patch: {
      keys: rules.fields as Record<string, true>,
      row: (model, { id }) => recordMap(model, list).get(id),
    },
    writes: ({ id, patch }) => patchWrites(`${kind}/${id}`, patch),
    apply(model, { id, patch }, context) {
      const held = recordMap(model, list).get(id)
      if (!held) return gone

      const lands = context.put ? patch : (rules.settles?.(patch) ?? patch)
      const { record: next, inverse } = patched(held, lands)
      if (next === held) return ok(model, NOTHING)
      if (isBroken(next, lands)) return unreadable
      const refusal = context.put ? undefined : rules.refuses?.({ model, next, held, patch: lands })
      if (refusal) return refused(refusal)

      return ok(withRow(model, list, id, next), say.update(id, inverse), context.meta)
    },
  }

  const remove: CommandRow<{ type: string; id: string }> = {
    carries: { id: true },
    writes: ({ id }) => [`${kind}/${id}`],
    apply(model, { id }, { meta }) {
      const held = recordMap(model, list).get(id)
      if (!held) return gone
      const inverse = { ...say.add(held), at: placeOf(model.order, list, id) }
      return ok(withoutRows(model, list, [id]), inverse, meta)
    },
  }

  return {
    [`${kind}.add`]: add,
    [`${kind}.update`]: update,
    [`${kind}.remove`]: remove,
  } as unknown as Family<L>
}

/** The number of a record that did not read is taken, though nobody who counted the others could know. */
function numbered<R extends object>(model: Model, list: PlainList, record: R): R {
  const unread = model.unread?.[list]
  if (!unread?.some(({ number }) => 'number' in record && record.number === number)) return record
  const held = recordMap(model, list).values() as Iterable<{ readonly number: number }>
  return { ...record, number: nextNumber([...held, ...unread]) }
}

function isList(value: unknown): boolean {
  return Array.isArray(value) && value.every((item) => isText(item) || isPlainRecord(item))
}
