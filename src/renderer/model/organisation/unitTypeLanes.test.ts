import { expect, test } from 'vitest'

import { organisationOf } from '../../../../test/drivers/organisationOf.ts'
import { renumbered } from './ownOrder.ts'
import { unitTypeLanes } from './unitTypeLanes.ts'

test('unit types stand in lanes by the longest way from the top, whatever loops they make', () => {
  const { unitTypes } = organisationOf({
    unitTypes: {
      team: { within: ['division', 'tribe', 'team', 'gone'] },
      division: { top: true },
      tribe: { within: ['division', 'team'], order: 1 },
      board: { top: true, order: 2 },
      lost: { within: ['astray'] },
      astray: { within: ['lost'] },
    },
  })
  const { lanes, laneOf, nowhere, sitsIn } = unitTypeLanes(unitTypes)
  expect(lanes.map(({ lane, types }) => [lane, ...types.map(({ id }) => id)])).toEqual([
    [1, 'board', 'division'],
    [2, 'tribe'],
    [3, 'team'],
  ])
  expect(laneOf.get('team')).toBe(3)
  expect(nowhere.map(({ id }) => id)).toEqual(['astray', 'lost'])
  expect(sitsIn).toContainEqual({ type: 'board' })
  expect(sitsIn.filter(({ loop }) => loop)).toEqual([
    { type: 'tribe', sitsIn: 'team', loop: true },
    { type: 'team', sitsIn: 'team', loop: true },
  ])
})

test.each([
  { at: 0, to: 9, rows: 'b1 c2 a3' },
  { at: 2, to: -1, rows: 'c1 a2 b3' },
  { at: 1, to: 1, rows: '' },
  { at: 3, to: 0, rows: '' },
])('moving the record at $at to $to renumbers only what it passes', ({ at, to, rows }) => {
  const list = [{ id: 'a', order: 1 }, { id: 'b', order: 2 }, { id: 'c' }]
  expect(
    renumbered(list, at, to)
      .map(({ id, order }) => `${id}${order}`)
      .join(' '),
  ).toBe(rows)
})
