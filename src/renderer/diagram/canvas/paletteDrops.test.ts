import { expect, test } from 'vitest'

import { allowedKindsOn } from '../palette/allowedKindsOn.ts'
import { readPaletteDrop } from './paletteDrops.ts'

const drop = (said: unknown, kind: 'container' | 'layer7' = 'layer7') =>
  readPaletteDrop(typeof said === 'string' ? said : JSON.stringify(said), { kind }, allowedKindsOn({ kind }))

test.each([
  { said: 'no JSON', drops: drop('{') },
  { said: 'no kind', drops: drop({ name: 'x' }) },
  { said: 'a kind that the board does not offer', drops: drop({ kind: 'component' }) },
  { said: 'a domain group on a container board', drops: drop({ kind: 'domainGroup' }, 'container') },
])('$said is not taken', ({ drops }) => {
  expect(drops).toBeUndefined()
})

test('of a drop only fields that hold what they may are taken', () => {
  expect(drop({ kind: 'application', name: 'Billing', iconKey: { toString: 1 }, color: 'red' })).toEqual({
    target: 'element',
    kind: 'application',
    seed: { name: 'Billing' },
  })
  expect(drop({ kind: 'domainGroup', color: '#0090a8' })).toEqual({
    target: 'domainGroup',
    seed: { color: '#0090a8' },
  })
})
