import { expect, test } from 'vitest'

import { type EdgeRoute, routeSource, routeWithSides } from './lineRoutes.ts'

const bend = { x: 10, y: 20 }
const empty = { relationId: 'a', waypoints: [] }

test.each<{
  change: string
  stored?: EdgeRoute
  patch: Parameters<typeof routeWithSides>[2]
  row: EdgeRoute
}>([
  {
    change: 'a side on a line without a row makes an automatic one',
    patch: { sourceSide: 'top' },
    row: { ...empty, source: 'auto', sourceSide: 'top' },
  },
  {
    change: 'a side that is not named stays',
    stored: { ...empty, waypoints: [bend], targetSide: 'left' },
    patch: { sourceSide: 'top' },
    row: { ...empty, waypoints: [bend], sourceSide: 'top', targetSide: 'left' },
  },
  {
    change: 'a side named without a value is set free',
    stored: { ...empty, waypoints: [bend], sourceSide: 'top', targetSide: 'left' },
    patch: { sourceSide: undefined },
    row: { ...empty, waypoints: [bend], targetSide: 'left' },
  },
  {
    change: 'the last thing a row said leaves it empty',
    stored: { ...empty, source: 'auto', sourceSide: 'top' },
    patch: { sourceSide: undefined },
    row: empty,
  },
])('$change', ({ stored, patch, row }) => {
  expect(routeWithSides(stored, 'a', patch)).toStrictEqual(row)
})

test('a line without a row counts as drawn by hand', () => {
  expect(routeSource(undefined)).toBe('manual')
})
