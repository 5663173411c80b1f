import { expect, test } from 'vitest'

import type { Citation } from '../kinds/citation.ts'
import type { Principle, PrincipleRelation } from '../kinds/principle.ts'
import { carryCitations } from './carryCitations.ts'
import { mergePrinciples } from './mergePrinciples.ts'

const relation = (id: string): PrincipleRelation => ({ kind: 'tension', to: { scope: '', id } })
const principle = (id: string, more: Partial<Principle>): Principle => ({
  id,
  number: 1,
  title: id,
  statement: '',
  aspects: [{ id: `${id}-1`, number: 1, text: id, nature: 'design', signal: 'seen' }],
  lastAspect: 1,
  groups: [id],
  regime: 'flexible',
  status: 'accepted',
  ...more,
})

test('the survivor takes on the claims, relations, words and groups of the others', () => {
  const survivor = principle('open', { lastAspect: 4, relations: [relation('safe')], keywords: ['a'] })
  const shared = principle('shared', {
    relations: [relation('open'), relation('safe')],
    keywords: ['b', 'a'],
  })
  const merged = mergePrinciples(survivor, [shared, principle('plain', {})])

  expect(merged.survivor).toEqual({
    ...survivor,
    aspects: [
      ...survivor.aspects,
      { ...shared.aspects[0], number: 5 },
      expect.objectContaining({ number: 6 }),
    ],
    lastAspect: 6,
    groups: ['open', 'shared', 'plain'],
    keywords: ['a', 'b'],
  })
  expect(merged.renumbered).toEqual([
    { from: 'shared', aspect: 1, now: 5 },
    { from: 'plain', aspect: 1, now: 6 },
  ])
  expect(merged.absorbed.map(({ mergedInto }) => mergedInto)).toEqual(['open', 'open'])
})

test('what a record cites goes with it, once', () => {
  const citation = (id: string, about: string, principle = 'open'): Citation => ({
    id,
    about: { kind: 'observation', id: about },
    principle: { scope: '', id: principle },
    stance: 'holds',
    on: '2025-01-01',
  })
  const carry = (isOneScope: boolean) =>
    carryCitations(
      [citation('a', 'old'), citation('b', 'new'), citation('c', 'old', 'safe')],
      [citation('d', 'new')],
      { kind: 'observation', id: 'old' },
      { kind: 'observation', id: 'new' },
      isOneScope,
    )
  const [stays, carried] = [citation('b', 'new'), citation('c', 'new', 'safe')]

  expect(carry(true)).toEqual({ from: [stays, carried], to: [stays, carried], moved: 2 })
  expect(carry(false)).toEqual({ from: [stays], to: [citation('d', 'new'), carried], moved: 2 })
})
