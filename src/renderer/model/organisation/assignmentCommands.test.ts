import { expect, test } from 'vitest'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { apply } from '../allCommands/applyCommand.ts'
import { plainCommands } from '../commands/plainFamily.ts'
import { assignmentList, fromArrays } from '../kinds/workingModel.ts'

const assignment = { id: 'a', unitId: 'desk', roleId: 'lead', person: { person: 'ada' }, from: '2024-05-01' }
const model = fromArrays({
  name: 'Sales',
  elements: [],
  relations: [],
  diagrams: [],
  assignments: [assignment],
})
const until = (day: string) => plainCommands('assignments').update('a', { until: day })

test.each(['2024-05-01', '2024-02-31', 'soon'])('an assignment may last until %s', (day) => {
  expect(assignmentList(landsAndReturns(model, until(day)))).toEqual([{ ...assignment, until: day }])
})

test('an assignment cannot end before it begins', () => {
  expect(apply(model, until('2024-04-30'))).toEqual({ ok: false, reason: 'command.datesOutOfOrder' })
})
