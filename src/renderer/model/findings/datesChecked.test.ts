import { expect, test } from 'vitest'

import { element, line } from '../../../../test/drivers/smallRecords.ts'
import { indexedModel } from '../repositories/indexedModel.ts'
import type { ModelAt } from '../repositories/readScopes.ts'
import { platformTreeOf } from '../treeIndex/platformTreeOf.ts'
import { indexScopes } from '../treeIndex/treeIndex.ts'
import { datesChecked } from './datesChecked.ts'

test('the dates of a scope are checked anew only once another scope answers something else', () => {
  const cloud = element('cloud', { kind: 'platform' })
  const model = indexedModel({
    elements: [element('crm'), { ...cloud, ref: 'a' }],
    relations: [line('hostedOn', 'crm', 'cloud')],
  } as never)
  const foundWhile = (elements: readonly object[]) => {
    const others = { path: 'a', model: { elements, relations: [] } } as unknown as ModelAt
    return datesChecked(model, '2030-06-01', platformTreeOf(indexScopes([others, { path: 'b', model }])))
  }

  const before = foundWhile([cloud])
  expect(before).toEqual([])
  expect(foundWhile([cloud, element('mail')])).toBe(before)
  const retired = { ...cloud, lifecycleDates: { retired: '2031-01-01' } }
  expect(foundWhile([retired])).toMatchObject([{ kind: 'platformRetiresFirst', id: 'crm' }])
})
