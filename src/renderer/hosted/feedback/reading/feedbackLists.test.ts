/*
 * Checks the order of release groups and the search over requests, both as pure functions on small
 * made-up requests.
 */
import { expect, test } from 'vitest'

import type { FeedbackRequest } from '#shared/protocol/feedbackBoard.ts'

import { foundRequest, requestsByRelease } from './feedbackLists.ts'

/**
 * Title and `updatedAt` repeat the id, so a case names just what it is about. The release is left
 * out entirely, not set to undefined, when none is given.
 */
const request = (id: string, status: string, release?: string): FeedbackRequest => ({
  id,
  title: id,
  body: '',
  status,
  votes: 0,
  voted: false,
  updatedAt: id,
  reports: 0,
  ...(release !== undefined && { release }),
})

test('requests stand by release: what is being built first, then plans, then the newest that is out', () => {
  // 4.10 is missing on purpose of the order below: it gets the state 'planned' and stands after
  // 4.9, where plain text order would put it before.
  const releases = [
    { number: '4.7', state: 'released' },
    { number: '4.8', state: 'released' },
    { number: '4.9', state: 'planned' },
    { number: '5.0', state: 'building' },
  ]
  // The open and the declined request carry 5.0 and still must not join its group.
  const requests = [
    ...['4.7', '4.8', '4.10', '4.9', '5.0'].map((number) => request(number, 'planned', number)),
    request('open', 'open', '5.0'),
    request('declined', 'declined', '5.0'),
  ]
  const groups = requestsByRelease(requests, releases)
  expect(groups.map((group) => group.requests.map(({ id }) => id))).toEqual([
    ['5.0'],
    ['4.9'],
    ['4.10'],
    ['4.8'],
    ['4.7'],
    ['open'],
    ['declined'],
  ])
})

test.each([
  ['uber vor', true],
  ['über nichts', false],
  [' ', true],
])('a search for “%s” finds every word, whatever its accents', (query, isFound) => {
  // The words may be spread over the fields: 'uber' is found in the title and 'vor' at the start
  // of the body. One word without a match, such as 'nichts', fails the whole search.
  const sought = { ...request('one', 'open'), title: 'Über uns', body: 'Vorgang' }
  expect(foundRequest(query)(sought)).toBe(isFound)
})
