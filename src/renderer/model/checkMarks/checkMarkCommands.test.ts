import { expect, test } from 'vitest'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { apply } from '../allCommands/applyCommand.ts'
import type { Command } from '../commands/command.ts'
import { fromArrays, toArrays } from '../kinds/workingModel.ts'

const mark = (check: string, key = 'crm') => ({ check, key, on: '2025-01-01' })
const add = (check: string, key?: string): Command => ({ type: 'checkMark.add', mark: mark(check, key) })
const model = fromArrays({
  name: 'Sales',
  elements: [],
  relations: [],
  diagrams: [],
  checkMarks: [mark('check.drift'), mark('check.conflict'), mark('check.drift', 'erp')],
})

test('a finding is accepted as intended, and that is taken back', () => {
  expect(toArrays(landsAndReturns(model, add('check.unitOverLimit'))).checkMarks).toHaveLength(4)
  // The catalogue may have grown stricter since the mark was set; undo still puts it back.
  const left = landsAndReturns(model, { type: 'checkMark.remove', id: 'check.conflict crm' })
  expect(toArrays(left).checkMarks).toEqual([mark('check.drift'), mark('check.drift', 'erp')])
})

test.each([
  { what: 'a finding that has to be put right', command: add('check.conflict'), reason: 'command.markFix' },
  { what: 'a check that does not exist', command: add('constructor'), reason: 'command.markFix' },
  { what: 'a finding marked already', command: add('check.drift'), reason: 'command.taken' },
  { what: 'a mark that is gone', command: { type: 'checkMark.remove', id: 'x' }, reason: 'command.gone' },
  {
    what: 'a mark without a key',
    command: { type: 'checkMark.add', mark: {} },
    reason: 'command.unreadable',
  },
])('$what is refused', ({ command, reason }) => {
  expect(apply(model, command)).toEqual({ ok: false, reason })
})
