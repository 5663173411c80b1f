import { expect, test } from 'vitest'

import { crumbsFor } from './crumbsFor.ts'

test('the trail to a scope begins at the organisation, named or not', () => {
  const scopes = [
    { path: '', name: '' },
    { path: 'a', name: 'Sales' },
  ]
  expect(crumbsFor('a/b', scopes, () => 'the organisation')).toEqual([
    { path: '', name: 'the organisation' },
    { path: 'a', name: 'Sales' },
  ])
})
