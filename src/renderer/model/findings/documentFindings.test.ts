import { expect, test } from 'vitest'

import { element, line } from '../../../../test/drivers/smallRecords.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { EMPTY_INDEX } from '../treeIndex/treeIndex.ts'
import { documentFindings } from './documentFindings.ts'

const sell = element('sell', { kind: 'function' })
const bill = element('bill', { kind: 'function', parentId: 'sell' })
const supports = (more: object = {}) => [line('supports', 'crm', 'bill', more)]

test.each([
  ['a function through what supports one below it', [sell, bill], supports(), []],
  [
    'no function by a line that has ended',
    [sell, bill],
    supports({ validUntil: '2030-05-31' }),
    ['sell', 'bill'],
  ],
  [
    'no function by an application that is gone',
    [bill, element('crm', { lifecycle: 'retired' })],
    supports(),
    ['bill'],
  ],
  ['a function that is gone asks for nothing', [{ ...bill, lifecycle: 'retired' }], [], []],
])('covered is %s', (_, elements, relations, uncovered) => {
  const model = { elements, relations, diagrams: [] } as unknown as StoredModel
  const findings = documentFindings({ scope: 'a', model, index: EMPTY_INDEX, day: '2030-06-01' })
  expect(findings.filter(({ key }) => key === 'check.uncovered').map(({ id }) => id)).toEqual(uncovered)
})
