import { given } from '#shared/given.ts'

import { isMarkable } from '../checks/checkCatalogue.ts'
import { type CommandRow, type CommandTable, gone, ok, refused, taken } from '../commands/command.ts'
import { withoutRows, withRow } from '../commands/recordChanges.ts'
import { placeOf } from '../commands/stepOrders.ts'
import { type CheckMark, checkMarkId } from '../kinds/checkMark.ts'
import { checkMarksOf } from '../kinds/workingModel.ts'
import { isPlainRecord, isText } from '../lists/plainData.ts'

const add: CommandRow<{ type: string; mark: CheckMark; at?: number }> = {
  carries: { mark: (value) => isPlainRecord(value) && isText(value.check) && isText(value.key) },
  writes: ({ mark }) => [`checkMark/${checkMarkId(mark)}`],
  apply(model, { mark, at }, { meta, put }) {
    if (!put && !isMarkable(mark.check)) return refused('command.markFix')
    const id = checkMarkId(mark)
    if (checkMarksOf(model).has(id)) return taken
    return ok(withRow(model, 'checkMarks', id, given(mark), at), { type: 'checkMark.remove', id }, meta)
  },
}

const remove: CommandRow<{ type: string; id: string }> = {
  carries: { id: true },
  writes: ({ id }) => [`checkMark/${id}`],
  apply(model, { id }, { meta }) {
    const mark = checkMarksOf(model).get(id)
    if (!mark) return gone
    const inverse = { type: 'checkMark.add', mark, at: placeOf(model.order, 'checkMarks', id) }
    return ok(withoutRows(model, 'checkMarks', [id]), inverse, meta)
  },
}

export const CHECK_MARK_COMMANDS: CommandTable = { 'checkMark.add': add, 'checkMark.remove': remove }
