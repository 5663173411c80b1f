import { given } from '#shared/given.ts'

import { isMarkable } from '../checks/checkCatalogue.ts'
import { type CommandRow, type CommandTable, gone, ok, refused, taken } from '../commands/command.ts'
import { drop, put as putRow, withRows } from '../commands/recordChanges.ts'
import { type CheckMark, checkMarkId } from '../kinds/checkMark.ts'
import { checkMarksOf } from '../kinds/workingModel.ts'
import { isPlainRecord, isText } from '../lists/plainData.ts'

const add: CommandRow<{ type: string; mark: CheckMark; at?: number }> = {
  carries: { mark: (value) => isPlainRecord(value) && isText(value.check) && isText(value.key) },
  writes: ({ mark }) => [`checkMark/${checkMarkId(mark)}`],
  apply(model, { mark, at }, { meta, put }) {
    if (!put && !isMarkable(mark.check)) return refused('command.markFix')
    const id = checkMarkId(mark)
    const by = checkMarksOf(model)
    if (by.has(id)) return taken

    const rows = putRow(by, model.order.checkMarks, id, given(mark), at)
    return ok(withRows(model, 'checkMarks', rows), { type: 'checkMark.remove', id }, meta)
  },
}

const remove: CommandRow<{ type: string; id: string }> = {
  carries: { id: true },
  writes: ({ id }) => [`checkMark/${id}`],
  apply(model, { id }, { meta }) {
    const by = checkMarksOf(model)
    const order = model.order.checkMarks
    const mark = by.get(id)
    if (!mark) return gone
    const inverse = { type: 'checkMark.add', mark, at: order.indexOf(id) }
    return ok(withRows(model, 'checkMarks', drop(by, order, id)), inverse, meta)
  },
}

export const CHECK_MARK_COMMANDS: CommandTable = { 'checkMark.add': add, 'checkMark.remove': remove }
