import { expect, test } from 'vitest'

import { withValue } from './withValue.ts'

const options = ['', 'water', 'water/customers', 'field'].map((path) => ({
  path,
  name: 'Named',
  diagrams: 0,
  children: [],
}))

test.each([
  { value: 'water/customers/metering', among: options, at: 3 },
  { value: 'water/network/leaks', among: options, at: 2 },
  { value: 'water/customers', among: options.slice(3), at: 0 },
])('the scope $value joins the options at $at', ({ value, among, at }) => {
  const offered = withValue(among, value)
  expect(offered).toHaveLength(among.length + 1)
  expect(offered[at]).toEqual({ path: value, name: '', diagrams: 0, children: [] })
})

test('a scope that is offered already changes nothing', () => {
  expect(withValue(options, 'water')).toBe(options)
})
