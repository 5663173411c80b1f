/*
 * Checks how flat scope summaries become a tree and what is then worked out of it: order, counts,
 * the shared part, and whether a scope has gone. Several tests compare with toBe, because callers
 * can keep derived results only while an unchanged tree stays the very same object.
 */
import { expect, test } from 'vitest'

import type { ScopeSummary } from '../scopes/scopeSummary.ts'
import {
  countScopeKinds,
  countScopeTypes,
  flattenScopes,
  isGoneFrom,
  isListed,
  namesUnder,
  newestChange,
  NOT_LISTED,
  scopeTree,
  sharedScopes,
  sortScopes,
  unreadableAt,
  withoutTimes,
} from './scopeTree.ts'

function scope(path: string, says: Partial<ScopeSummary> = {}): ScopeSummary {
  return { path, name: path, diagrams: 0, children: [], ...says }
}

const paths = (scopes: readonly ScopeSummary[]) => scopes.map(({ path }) => path)

test('without an organisation of its own the tree has an unnamed one', () => {
  expect(scopeTree([], 'Work')).toEqual(scope('', { name: 'Work', unnamed: true }))
  expect(isListed(scopeTree([]))).toBe(true)
  expect(isListed(NOT_LISTED)).toBe(false)
})

test('a tree in which only times have changed counts as the same', () => {
  const said = (updatedAt: string, name = 'a') => withoutTimes(scopeTree([scope('a', { name, updatedAt })]))
  const before = said('2030-01-01')
  // Each call builds a new tree, so only the comparison by content in withoutTimes can give back
  // the earlier object.
  expect(said('2030-01-02')).toBe(before)
  expect(said('2030-01-02', 'b').children).toEqual([scope('a', { name: 'b' })])
  expect([withoutTimes(NOT_LISTED), isListed(withoutTimes(scopeTree([])))]).toEqual([NOT_LISTED, true])
})

test('a scope whose parent is missing hangs under the nearest scope above', () => {
  // `a/b` is missing, so `a/b/c` hangs under `a`, and `x/y` goes to the root, where its last
  // segment `y` is taken. `constructor` would be found on any plain object, so paths have to be
  // looked up in a Map.
  const tree = scopeTree([scope('constructor'), scope('a/b/c'), scope('x/y'), scope('a'), scope('')])
  expect(tree.unnamed).toBeUndefined()
  expect(paths(flattenScopes(tree))).toEqual(['', 'a', 'a/b/c', 'constructor', 'x/y'])
  expect(namesUnder(tree)).toEqual(['a', 'constructor', 'y'])
})

test.each([
  ['name', ['b', 'c', 'a', 'mine']],
  ['updated', ['a', 'c', 'b', 'mine']],
] as const)('in the order "%s" personal scopes come last', (order, expected) => {
  // The two named beta tie, and by name the path puts `b` before `c`. By time, `b` has none and
  // follows the dated ones, but still precedes the personal scope, which is the newest.
  const scopes = [
    scope('mine', { name: 'A', personal: true, updatedAt: '2027' }),
    scope('a', { name: 'Zeta', updatedAt: '2026' }),
    scope('c', { name: 'beta', updatedAt: '2025' }),
    scope('b', { name: 'beta' }),
  ]
  expect(paths(sortScopes(scopes, order))).toEqual(expected)
})

test('what is personal goes at every level, and a tree without it stays the very same', () => {
  const shared = scopeTree([scope('a', { updatedAt: '2025' }), scope('a/b')])
  expect(sharedScopes(shared)).toBe(shared)

  // The personal scope has the latest time, 2026, yet newestChange looks at the shared part only.
  const mixed = scopeTree([...flattenScopes(shared), scope('a/me', { personal: true, updatedAt: '2026' })])
  expect(paths(flattenScopes(sharedScopes(mixed)))).toEqual(['', 'a', 'a/b'])
  expect(newestChange(mixed)).toBe('2025')
})

test('scopes are counted by kind or by unit type, the organisation and the topics place left out', () => {
  // `c` and `c/d` make two domains, and `a` is the one without a kind. `u` has a kind but also a
  // unit type, so it counts by type only.
  const tree = scopeTree([
    scope('', { kind: 'organisation' }),
    scope('a'),
    scope('b', { kind: 'topic' }),
    scope('c', { kind: 'domain' }),
    scope('c/d', { kind: 'domain' }),
    scope('topics', { kind: 'domain' }),
    scope('u', { unitTypeId: 'squad', kind: 'team' }),
    scope('u/v', { unitTypeId: 'squad' }),
  ])
  expect(countScopeKinds(tree)).toEqual([
    { kind: 'domain', count: 2 },
    { kind: 'topic', count: 1 },
    { count: 1 },
  ])
  expect(countScopeTypes(tree)).toEqual([{ unitTypeId: 'squad', count: 2 }])
})

test('an unreadable scope stands in the way of all that lies within it', () => {
  // The path asked for has to lie within the unreadable one: `a/b` blocks `a/b/c`, but not `a`
  // above it.
  expect(unreadableAt({ unreadable: ['a/b'] }, 'a/b/c')).toBe('a/b')
  expect(unreadableAt({ unreadable: ['a/b'] }, 'a')).toBeUndefined()
  expect(unreadableAt({}, 'a')).toBeUndefined()
})

test.each([
  ['that was removed', { id: 'other', path: 'a/b' }, true],
  ['that was filed elsewhere', { id: 'known', path: 'old' }, false],
  ['below one that would not read', { id: 'other', path: 'c/d' }, false],
  ['that was never stored', { id: '', path: 'new' }, false],
])('whether a scope %s has gone', (_, open, isGone) => {
  // Only `known` is in the tree. It is found by id, so the differing path `old` does not matter,
  // while `c/d` stays undecided because `c` could not be read.
  const tree = scopeTree([scope('a', { id: 'known' })])
  expect(isGoneFrom({ ...tree, unreadable: ['c'] }, open)).toBe(isGone)
})
