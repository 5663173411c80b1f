import { expect, test } from 'vitest'

import { unit } from '#test/drivers/smallRecords.ts'

import { unitNames } from './unitNames.ts'

test('units of one name say what they stand in, as far up as tells them apart', () => {
  const named = (id: string, name: string, parentId?: string) =>
    unit(id, { name, ...(parentId && { parentId }) })
  const units = [
    named('n', 'North'),
    named('s', 'South'),
    ...['n', 's'].flatMap((site) => [
      named(`${site}-eyes`, 'Eyes', site),
      named(`${site}-ward`, 'Ward', `${site}-eyes`),
    ]),
    named('ward', 'Ward'),
  ]
  expect([...unitNames(units as never).values()].toSorted()).toEqual([
    'Eyes (North)',
    'Eyes (South)',
    'North',
    'South',
    'Ward',
    'Ward (Eyes, North)',
    'Ward (Eyes, South)',
  ])
})
