import { type Command, partsOf } from '../commands/command.ts'
import { plainCommands } from '../commands/plainFamily.ts'
import {
  KINDS,
  LABEL_PREFIX,
  nextNumber,
  RECORD_LIST_NAMES,
  type RecordListName,
  type Records,
} from '../kinds/recordLists.ts'
import { type Model, recordsIn } from '../kinds/workingModel.ts'
import { isPlainRecord } from '../lists/plainData.ts'
import { idsCreatedBy } from './createdBy.ts'

type NumberedList = {
  [L in RecordListName]: Records[L] extends Numbered ? L : never
}[RecordListName]

/** The lists whose records people call by a number of their scope. */
const NUMBERED = RECORD_LIST_NAMES.filter(
  (list): list is NumberedList => LABEL_PREFIX[KINDS[list].kind] !== undefined,
)

interface Numbered {
  readonly id: string
  readonly number: number
}

/**
 * Gives new records the next free number where theirs is taken: two people who write one at the same time are both
 * offered the same. All others keep theirs, since people know them by it.
 */
export function numbersApart(model: Model, added: ReadonlySet<string>): readonly Command[] {
  if (added.size === 0) return []
  return NUMBERED.flatMap((list) => {
    const records: readonly Numbered[] = [...recordsIn(model, list).by.values()]
    const taken = new Set(records.flatMap(({ id, number }) => (added.has(id) ? [] : [number])))
    const next = nextNumber([...records, ...(model.unread?.[list] ?? [])])
    return (
      records
        .filter(({ id, number }) => added.has(id) && taken.has(number))
        // It may have been signed already.
        .map(({ id }, at) => ({ ...plainCommands(list).update(id, { number: next + at }), put: true }))
    )
  })
}

/** The lists in which a command removes a record: the next new one there may be offered its number. */
export function listsFreedBy(command: Command): readonly RecordListName[] {
  const types = new Set(partsOf(command).map(({ type }) => type))
  return NUMBERED.filter((list) => types.has(`${KINDS[list].kind}.remove`))
}

/** The records that a command brings, and those to which it gives another number: either may be taken by now. */
export function idsNumberedBy(command: Command): readonly string[] {
  const renumbered = partsOf(command).flatMap(({ id, patch }) =>
    isPlainRecord(patch) && patch['number'] !== undefined ? [String(id)] : [],
  )
  return [...idsCreatedBy(command), ...renumbered]
}
