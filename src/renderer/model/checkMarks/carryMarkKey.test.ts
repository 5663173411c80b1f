import { expect, test } from 'vitest'

import { carryMarkKey } from './carryMarkKey.ts'

test.each([
  { check: 'check.causeExplainsObservationBelow', key: 'ca new ob' },
  { check: 'check.relevantGone', key: 'ca old ob' },
])('the mark of $check follows only the scopes that it names', ({ check, key }) => {
  const carry = (path: string) => (path === 'old' ? 'new' : path)
  expect(carryMarkKey({ check, key: 'ca old ob', on: '2030-01-01' }, carry).key).toBe(key)
})
