import type { Command, Context } from '../commands/command.ts'
import { withoutRows } from '../commands/recordChanges.ts'
import { placesOf } from '../commands/stepOrders.ts'
import type { RecordListName } from '../kinds/recordLists.ts'
import { type Model, recordMap, type WorkingRecords } from '../kinds/workingModel.ts'

/** A model without what was removed, and the commands that put it back when they run in this order. */
export interface Removal {
  readonly model: Model
  readonly undo: readonly Command[]
}

/** Removes records, given in the order of their list, so that each can return to its old place. */
export function withoutRecords<L extends RecordListName>(
  model: Model,
  list: L,
  ids: readonly string[],
  putBack: (record: WorkingRecords[L], at: number) => Command,
): Removal {
  if (ids.length === 0) return { model, undo: [] }

  const by = recordMap(model, list)
  const places = placesOf(model.order, list, ids)
  const undo = ids.flatMap((id) => {
    const record = by.get(id)
    return record === undefined ? [] : [putBack(record, places.get(id)!)]
  })
  return { model: withoutRows(model, list, ids), undo }
}

/** Runs what a change brings about elsewhere. It lands past every rule, for the change itself is decided already. */
export function followedBy(model: Model, commands: readonly Command[], { apply }: Context): Removal {
  const undo: Command[] = []
  let next = model
  for (const command of commands) {
    const answer = apply(next, { ...command, put: true })
    if (!answer.ok) throw new Error(`What follows a change must always land: ${answer.reason}`)
    next = answer.model
    undo.push(answer.inverse)
  }
  return { model: next, undo }
}
