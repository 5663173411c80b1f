import { expect, test } from 'vitest'

import { scopeDisplayName } from './scopeNames.ts'

const scopes = [
  { path: '', name: ' ' },
  { path: 'a', name: 'Alpha' },
  { path: 'a/b', name: 'Beta' },
  { path: 'a/b/c', name: ' Gamma ' },
  { path: 'd', name: '' },
]

test.each([
  { path: '', name: 'Organisation' },
  { path: 'a/b/c', name: 'Gamma' },
  { path: 'd', name: 'd' },
  { path: 'e/f', name: 'f' },
])('“$path” is called “$name”', ({ path, name }) => {
  expect(scopeDisplayName(path, scopes, 'Organisation')).toBe(name)
})
