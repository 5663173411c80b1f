/*
 * Checks which principles are suggested for a record's text, why, and in what order. A builder
 * gives a principle whose title, statement, group name and second claim hold different words, so
 * each case shows which source matched.
 */
import { expect, test } from 'vitest'

import type { Principle } from '../kinds/principle.ts'
import { type FoundPrinciple, suggestPrinciples, wordsOf } from './suggestPrinciples.ts'

const found = (id: string, number: number, more: Partial<Principle> = {}): FoundPrinciple => ({
  scope: '',
  groups: [{ id: 'g', name: 'Privacy' }],
  principle: {
    id,
    number,
    title: 'Shared services',
    statement: 'One register',
    aspects: [
      { id: '1', number: 1, text: 'Nothing here', nature: 'design' },
      { id: '2', number: 2, text: 'Customers see their invoices', nature: 'design' },
    ],
    lastAspect: 2,
    groups: [],
    regime: 'flexible',
    status: 'accepted',
    ...more,
  },
})
const ref = (id: string) => ({ scope: '', id })

test('words are known without accents, capitals, short words and their last “s”', () => {
  // "API" is too short and "this" is a stop word. "services" and "Service" meet in one stem, while
  // "process" simply loses its last letter.
  expect([...wordsOf('The API of Qualität: services, Service and this process')]).toEqual([
    'qualitat',
    'service',
    'proces',
  ])
})

// Two shared words are needed, unless a nearby record cites the principle, which adds 2 to the
// score: two words and a nearby citation make 4. Words of a claim count along with those of the
// title, and the claim is then named.
test.each([
  { says: 'one word', text: 'A service', suggested: [] },
  { says: 'two words', text: 'A register service', suggested: ['words 2'] },
  { says: 'a word of a claim', text: 'A service for invoices', suggested: ['words 2 of 2'] },
  { says: 'the name of its group', text: 'Privacy service', more: { groups: ['g'] }, suggested: ['words 2'] },
  { says: 'nothing, but its subject does', text: '', citedNearby: [ref('a')], suggested: ['subject 2'] },
  { says: 'both', text: 'A register service', citedNearby: [ref('a')], suggested: ['both 4'] },
  { says: 'what it cites already', text: 'A register service', alreadyCited: [ref('a')], suggested: [] },
  { says: 'what is retired', text: 'A register service', more: { status: 'retired' }, suggested: [] },
] as const)('a record that shares $says is offered $suggested', ({ text, suggested, ...given }) => {
  const more = 'more' in given ? given.more : {}
  const suggestions = suggestPrinciples({ text, inForce: [found('a', 1, more)], ...given })
  const told = suggestions.map(
    ({ why, score, aspect }) => `${why} ${score}${aspect ? ` of ${aspect.number}` : ''}`,
  )
  expect(told).toEqual(suggested)
})

test('the closest come first, then the lowest number', () => {
  // All three score 4, through register, service, customer and invoice. "customers" in the
  // statement of "b" repeats a word of its claim and counts once, so the number decides and the
  // limit cuts off "c".
  const inForce = [found('c', 3), found('a', 1), found('b', 2, { statement: 'One register of customers' })]
  const text = 'A register service for every customer and its invoices'
  expect(suggestPrinciples({ text, inForce, limit: 2 }).map(({ ref: { id } }) => id)).toEqual(['a', 'b'])
})
