/*
 * Checks what happens when one principle absorbs others: which claims, citations and comments move
 * to the survivor, which citations are dropped, and when there is nothing to merge. Small builders
 * make principles and citations that differ only in the fields a case is about. The merge's
 * commands are landed as one transaction, and the resulting model is then read.
 */
import { expect, test } from 'vitest'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { transaction } from '../commands/command.ts'
import type { Citation } from '../kinds/citation.ts'
import type { Principle } from '../kinds/principle.ts'
import { citationList, commentList, fromArrays, principlesOf } from '../kinds/workingModel.ts'
import { principleMerge } from './principleMerge.ts'

const aspect = (number: number) =>
  ({ id: `a${number}`, number, text: `claim ${number}`, nature: 'design' }) as const
/**
 * Two claims but a lastAspect of 4: numbers 3 and 4 are used up, so absorbed claims must go on
 * from 5.
 */
const principle = (id: string, more: Partial<Principle> = {}): Principle => ({
  id,
  number: 1,
  title: id,
  statement: id,
  aspects: [aspect(1), aspect(2)],
  lastAspect: 4,
  groups: [],
  regime: 'flexible',
  status: 'accepted',
  ...more,
})
const citation = (id: string, cited: string, more: Partial<Citation> = {}): Citation => ({
  id,
  about: { kind: 'element', id: 'crm' },
  principle: { scope: 'it', id: cited },
  stance: 'supports',
  on: '2026-01-01',
  ...more,
})
/**
 * The citations share subject and stance, so scope, principle and aspect alone decide what becomes
 * of each.
 */
const model = fromArrays({
  name: 'IT',
  elements: [{ id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live' }],
  relations: [],
  diagrams: [],
  principles: [principle('open'), principle('free'), principle('old', { mergedInto: 'open' })],
  citations: [
    citation('twice', 'free'),
    citation('own', 'open'),
    citation('second', 'free', { aspect: 2 }),
    citation('dropped', 'free', { aspect: 3 }),
    citation('elsewhere', 'free', { principle: { scope: '', id: 'free' } }),
  ],
  comments: [
    {
      id: 'c',
      about: { kind: 'principle', id: 'free' },
      by: { person: 'ada' },
      at: '2026-01-01',
      body: 'Hm',
    },
    // A reply that lost its comment.
    {
      id: 'r',
      about: { kind: 'principle', id: 'free' },
      by: { person: 'ada' },
      at: '2026-01-02',
      body: 'Yes',
      replyTo: 'gone',
    },
  ],
})

test('an accepted principle absorbs another, with what records and people say of it', () => {
  // Only "free" is absorbed: its repeat, the survivor itself and the unknown "gone" are passed
  // over.
  const merge = principleMerge(model, 'it', 'open', ['free', 'free', 'open', 'gone'])!
  const merged = landsAndReturns(model, transaction(merge.commands))

  expect(
    principlesOf(merged)
      .get('open')
      ?.aspects.map(({ number }) => number),
  ).toEqual([1, 2, 5, 6])
  expect(principlesOf(merged).get('free')?.mergedInto).toBe('open')
  // "twice" says what "own" already says and is removed. "second" follows claim 2 to its new
  // number 6. "dropped" names claim 3, which "free" does not have; without a number it too repeats
  // "own" and goes. "elsewhere" cites a principle of another scope and is untouched.
  expect(citationList(merged)).toEqual([
    citation('own', 'open'),
    citation('second', 'open', { aspect: 6 }),
    citation('elsewhere', 'free', { principle: { scope: '', id: 'free' } }),
  ])
  // Both comments move and remember the principle they came from, even the reply whose parent is
  // missing.
  expect(commentList(merged).map(({ about, from }) => [about.id, from?.id])).toEqual([
    ['open', 'free'],
    ['open', 'free'],
  ])
})

test('a fixed principle takes over who supports it, but nobody who deviated from a flexible one', () => {
  const buy = {
    id: 'buy',
    number: 1,
    title: 'Buy',
    status: 'accepted',
    date: '2026-01-01',
    body: '',
    signers: [],
  } as const
  const about = { kind: 'decision', id: 'buy' }
  const deviation = { about, stance: 'deviates', reason: 'Too dear' } as const
  // The survivor is fixed and the absorbed principle flexible, the one pairing in which a
  // deviation cannot be carried over.
  const flexible = fromArrays({
    name: 'IT',
    elements: [],
    relations: [],
    diagrams: [],
    decisions: [buy],
    principles: [principle('open', { regime: 'fixed' }), principle('free')],
    citations: [citation('for', 'free', { about }), citation('against', 'free', deviation)],
  })
  const merged = transaction(principleMerge(flexible, 'it', 'open', ['free'])!.commands)
  const cited = citationList(landsAndReturns(flexible, merged)).map(({ id, principle: { id: of } }) => [
    id,
    of,
  ])
  // The deviation is neither moved nor removed: it goes on citing the absorbed principle.
  expect(cited).toEqual([
    ['for', 'open'],
    ['against', 'free'],
  ])
})

// In turn: only itself and an unknown id, one absorbed before, a survivor that was itself
// absorbed, and a survivor that does not exist.
test.each([
  { into: 'open', from: ['open', 'gone'] },
  { into: 'open', from: ['old'] },
  { into: 'old', from: ['free'] },
  { into: 'gone', from: ['free'] },
])('nothing is left to merge of $from into $into', ({ into, from }) => {
  expect(principleMerge(model, 'it', into, from)).toBeUndefined()
})
