import { expect, test } from 'vitest'

import { placeByKey, placeWithin } from './matrixKeys.ts'
import { drawnColumns, drawnRows } from './matrixShape.ts'

const column = (id: string, group?: string) => ({ id, label: id, group })
const row = (id: string, parent?: string) => ({ id, label: id, parent })

test('a folded group stands once, at its first column, and hides its others wherever they are', () => {
  const columns = [column('a'), column('b', 'g'), column('c'), column('d', 'g')]
  const drawn = drawnColumns(columns, [{ id: 'g', label: 'Group', short: 'G' }], new Set(['g', 'none']))
  expect(drawn.map(({ id }) => id)).toEqual(['a', 'g', 'c'])
  expect(drawn[1]).toEqual({ kind: 'folded', id: 'g', label: 'Group', hides: 2, short: 'G' })
})

test.each([
  { rows: [row('a'), row('b', 'a'), row('c', 'b')], folded: [], shown: 'a0 b1 c2' },
  { rows: [row('a'), row('b', 'a'), row('c', 'b')], folded: ['a'], shown: 'a0' },
  { rows: [row('a', 'gone'), row('b', 'a')], folded: [], shown: 'a0 b1' },
  { rows: [row('a', 'b'), row('b', 'a'), row('c', 'c')], folded: [], shown: 'a1 b1 c0' },
])('rows with $folded folded show as “$shown”', ({ rows, folded, shown }) => {
  const drawn = drawnRows(rows, new Set(folded))
  expect(drawn.map(({ id, depth }) => `${id}${depth}`).join(' ')).toBe(shown)
})

const size = { rows: 3, columns: 4 }
test.each([
  { key: 'ArrowLeft', from: [0, 0], to: [0, -1] },
  { key: 'ArrowUp', from: [0, 2], to: [-1, 2] },
  { key: 'ArrowDown', from: [2, 2], to: [2, 2] },
  { key: 'ArrowUp', from: [0, -1], to: [0, -1] },
  { key: 'ArrowLeft', from: [-1, 0], to: [-1, 0] },
  { key: 'Home', from: [2, 3], to: [2, 0] },
  { key: 'Home', from: [2, 3], far: true, to: [0, 0] },
  { key: 'End', from: [0, 0], far: true, to: [2, 3] },
])('$key from $from reaches $to', ({ key, from: [row = 0, column = 0], far = false, to }) => {
  const reached = placeByKey(key, { row, column }, size, far)
  expect([reached?.row, reached?.column]).toEqual(to)
})

test.each([
  { place: [5, 5], left: { rows: 0, columns: 4 }, to: [-1, 3] },
  { place: [5, 5], left: { rows: 2, columns: 0 }, to: [1, -1] },
  { place: [1, -1], left: { rows: 0, columns: 4 }, to: [-1, 0] },
  { place: [-1, 1], left: { rows: 2, columns: 0 }, to: [0, -1] },
])('of a grid of $left the place $place is $to', ({ place: [row = 0, column = 0], left, to }) => {
  const within = placeWithin({ row, column }, left)
  expect([within.row, within.column]).toEqual(to)
})
