/*
 * Checks the find over scopes and topics, and how scopes that would not read are placed in the
 * tree. Both work on trees built by `scopeTree` from flat lists.
 */
import { expect, test } from 'vitest'

import { scopeTree } from '#renderer/model/treeIndex/scopeTree.ts'

import { scopesFound, withUnread } from './scopesFound.ts'

const scope = (path: string, name: string, more: object = {}) => ({
  path,
  name,
  diagrams: 0,
  children: [],
  ...more,
})
const SCOPES = [
  scope('', 'Vennmark Water'),
  scope('sales', 'Sales'),
  scope('support', 'Support'),
  scope('topics', 'Topics'),
  scope('topics/privacy', 'Privacy of water', {
    kind: 'topic',
    relevantTo: [{ path: 'sales' }, { path: 'support', until: '2026-06-14' }],
  }),
  scope('topics/privacy/cameras', 'Cameras'),
]
const TREE = scopeTree(SCOPES)
/**
 * One day after the link from the privacy topic to Support ends, so a find for that topic gives
 * Sales but not Support.
 */
const TODAY = '2026-06-15'

test.each([
  { asked: 'SAL', found: ['sales'] },
  { asked: 'water privacy', found: ['sales', 'topics/privacy'] },
  { asked: 'nothing like it', found: [] },
])('“$asked” finds $found, with the scopes that a topic matters to today', ({ asked, found }) => {
  expect([...scopesFound(TREE, asked, TODAY)]).toEqual(found)
})

test('a scope that would not read is listed bare after those beside it, between those above and below it', () => {
  const listed = scopeTree([...SCOPES, scope('sales/broken/shop', 'Shop'), scope('sales/web', 'Web')])
  // By name "broken" would come before "Web", but unread scopes go last among those beside them.
  // The same holds one level down, where "lost" follows "Shop".
  const { tree, unread } = withUnread({ ...listed, unreadable: ['sales/broken', 'sales/broken/lost', ''] })
  const [sales] = tree.children
  expect(sales?.children).toMatchObject([
    { name: 'Web' },
    { name: 'broken', children: [{ name: 'Shop' }, { name: 'lost' }] },
  ])
  expect(unread).toEqual(new Set(['sales/broken', 'sales/broken/lost']))
})
