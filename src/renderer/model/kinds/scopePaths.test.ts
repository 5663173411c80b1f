/*
 * Checks the rules for scope paths: which are valid, how they nest, and how new ones are made. The
 * empty path is the organisation, which contains every other scope.
 */
import { expect, test } from 'vitest'

import {
  ancestorScopes,
  isAbove,
  isSafeScopePath,
  isScopeBelow,
  isWithinScope,
  joinScopePath,
  parentScope,
  scopePathFor,
} from './scopePaths.ts'

test.each([
  ['', true],
  ['a/b-c', true],
  ['constructor', true],
  ['/a', false],
  ['a/', false],
  ['a//b', false],
  ['A', false],
  ['a_b', false],
  ['a\\b', false],
  ['..', false],
  ['docs', false],
  ['x/logos', false],
  [7, false],
])('%j may name a scope: %s', (value, expected) => {
  // A path must survive splitting and rejoining unchanged, so 'a/' fails because it comes back as
  // 'a'. Reserved names are refused at any depth, as in 'x/logos'.
  expect(isSafeScopePath(value)).toBe(expected)
})

test('ancestors are listed from the nearest up to the organisation, which has none', () => {
  expect(ancestorScopes('a/b/c')).toEqual(['a/b', 'a', ''])
  expect(parentScope('a')).toBe('')
  expect(parentScope('')).toBeUndefined()
})

test.each([
  { path: 'a/b', outer: 'a', within: true, below: true },
  { path: 'a', outer: 'a', within: true, below: false },
  { path: 'ab/c', outer: 'a', within: false, below: false },
  { path: 'a', outer: '', within: true, below: true },
  { path: '', outer: '', within: true, below: false },
])('"$path" within "$outer": $within, below it: $below', ({ path, outer, within, below }) => {
  // The outer path is matched with its slash, which keeps 'ab/c' out of 'a'.
  expect(isWithinScope(path, outer)).toBe(within)
  expect(isScopeBelow(path, outer)).toBe(below)
  expect(isAbove(outer, path)).toBe(below)
})

test.each([
  ['', 'Images', [], 'images-2'],
  ['', 'Aux', [], 'aux-2'],
  ['x', 'Team A', ['team-a'], 'x/team-a-2'],
  ['x', '!', [], 'x/element'],
  ['x', 'a'.repeat(300), [], `x/${'a'.repeat(100)}`],
])('under "%s" a new scope named %s, where %j are taken, gets the path %s', (parent, name, taken, path) => {
  // Reserved and device names count as taken, hence 'images-2' and 'aux-2'. The limit of 100
  // characters applies to the new segment, without its parent.
  expect(scopePathFor(parent, name, taken)).toBe(path)
})

test('empty segments are passed over in joining', () => {
  expect(joinScopePath('a/', '/b//c')).toBe('a/b/c')
})
