/*
 * Checks when a citation of a topic's principle, or the topic's own list of scopes, gives a
 * finding on a given day. The cases share one index and one listing, and vary only the day, the
 * scopes that would not read and whether topics are listed at all.
 */
import { expect, test } from 'vitest'

import type { ModelAt } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { NOT_LISTED, scopeTree } from '#renderer/model/treeIndex/scopeTree.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { indexWithUnread } from '#renderer/model/treeIndex/unreadScopes.ts'

import { findingsOn } from './treeReading.ts'

/**
 * Two scopes: 'it' cites the principle 'care', which belongs to the topic 'topics/care'.
 */
const index = indexScopes(
  [
    { path: 'topics/care', model: { principles: [{ id: 'care', number: 1, title: 'Care' }] } },
    {
      path: 'it',
      model: {
        citations: [
          {
            about: { kind: 'decision', id: 'd' },
            principle: { scope: 'topics/care', id: 'care' },
            stance: 'supports',
          },
        ],
      },
    },
  ].map(({ path, model }) => ({
    path,
    model: { elements: [], relations: [], ...model },
  })) as unknown as readonly ModelAt[],
)
const summary = (path: string, more: Partial<ScopeSummary> = {}): ScopeSummary => ({
  path,
  name: path,
  diagrams: 0,
  children: [],
  ...more,
})
/**
 * The last day counts: on 2030-01-31 the citation from 'it' still stands, and on 2030-02-01 it is
 * reported. No scope 'gone' is in the index, and though it is named twice, the expected keys hold
 * one finding for it.
 */
const relevantTo = [
  { path: 'it', until: '2030-01-31' },
  { path: 'gone' },
  { path: 'gone', from: '2031-01-01' },
]
const listing = scopeTree([summary('it'), summary('topics/care', { kind: 'topic', relevantTo })])

test.each([
  { when: 'while the topic is relevant', day: '2030-01-31', found: ['check.relevantGone'] },
  {
    when: 'once the topic is no longer relevant',
    day: '2030-02-01',
    found: ['check.citationGone', 'check.relevantGone'],
  },
  { when: 'while a scope would not read', day: '2030-02-01', unread: ['gone'], found: [] },
  { when: 'before the topics are known', day: '2030-01-31', listed: NOT_LISTED, found: [] },
])('a principle of a topic is cited $when: $found', ({ day, unread = [], listed = listing, found }) => {
  // An unread scope may still exist, so 'gone' is not reported as missing once it is marked
  // unread. That case expects no citation finding either, although its day is past the period.
  const findings = findingsOn({ index: indexWithUnread(index, unread), listing: listed, day })
  // Compares order as well as content, so the citation's finding has to come before the one on
  // relevance.
  expect(findings.map(({ key }) => key)).toEqual(found)
})
