import { expect, test } from 'vitest'

import { element } from '../../../../test/drivers/smallRecords.ts'
import type { Element } from '../kinds/element.ts'
import { mayRemoveParent } from './mayRemoveParent.ts'

test('what still holds something is not taken away', () => {
  const elements = [
    element('sell'),
    element('quote', { parentId: 'sell' }),
    element('bill', { parentId: 'sell' }),
  ]
  const held = new Map(elements.map((each) => [each.id, each as Element]))
  expect(mayRemoveParent(held, 'sell')).toEqual({ ok: false, reason: 'sheet.deleteChildrenFirst', count: 2 })
  expect(mayRemoveParent(held, 'bill')).toEqual({ ok: true })
})
