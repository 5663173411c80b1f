import { expect, test } from 'vitest'

import { drawingWrites } from '../boards/changedBoard.ts'
import { transaction } from '../commands/command.ts'
import { patchWrites } from '../commands/writeKeys.ts'
import { writeSet } from './writeSet.ts'

test.each<{ patch: object | undefined; keys: string[] }>([
  {
    patch: { name: 'x', ratings: { cost: 1, risk: 2 } },
    keys: ['b/name', 'b/ratings/cost', 'b/ratings/risk'],
  },
  { patch: { ratings: {}, tags: ['x'], owner: undefined }, keys: ['b/ratings', 'b/tags', 'b/owner'] },
  { patch: {}, keys: ['b'] },
  { patch: undefined, keys: ['b'] },
])('a patch $patch claims $keys', ({ patch, keys }) => {
  expect(patchWrites('b', patch)).toEqual(keys)
  expect(drawingWrites('b', patch)).toEqual(keys)
})

test('a drawing is claimed as one value, after the other fields', () => {
  expect(drawingWrites('b', { drawing: { xml: '<x/>' }, paper: 'A4' })).toEqual(['b/paper', 'b/drawing'])
  expect(drawingWrites('b', { drawing: undefined })).toEqual(['b/drawing'])
})

test('a transaction claims what its commands claim, and a change that nobody here can read claims everything', () => {
  const rename = { type: 'project.settings', patch: { name: 'x' } }
  expect([...writeSet(transaction([rename, transaction([rename])]))]).toEqual(['project/name'])
  expect([...writeSet(transaction([rename, { type: 'scope.replace' }]))]).toEqual(['project/name', '*'])
})
