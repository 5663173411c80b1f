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
  { path: '', withParent: true, name: 'Organisation' },
  { path: 'a', withParent: true, name: 'Alpha' },
  { path: 'a/b/c', withParent: true, name: 'Beta › Gamma' },
  { path: 'a/b/c', withParent: false, name: 'Gamma' },
  { path: 'd', withParent: false, name: 'd' },
  { path: 'e/f', withParent: true, name: 'e › f' },
])('“$path” is called “$name”, with its parent: $withParent', ({ path, withParent, name }) => {
  expect(scopeDisplayName(path, scopes, { organisation: 'Organisation', withParent })).toBe(name)
})
