/*
 * Each test plays both halves of one tool call: pagingOf reads the arguments, then cutPage cuts an
 * answer built from a string of one-letter ids, so that "abcde" is a list of five rows. A cursor
 * taken from one answer goes into the next call, against the same list or a changed one. The fixed
 * texts at the end hold the cursor's form and the hash in place.
 */
import { expect, test } from 'vitest'

import { type AgentAnswer, json, refused } from '#shared/agentTools/agentAnswer.ts'

import { jsonIn } from '../calls/jsonAnswer.ts'
import { cursorOf, fingerprint } from './cursor.ts'
import { cutPage, pagingOf } from './cutPage.ts'

const row = (id: string) => ({ id, name: id.toUpperCase(), kind: 'application' })
const rows = (ids: string) => Array.from(ids, row)

/** Asks a list tool for a page of these rows. */
function page(ids: string, args: object): AgentAnswer {
  // A plain object for a listing tool gives a paging or a refusal, so the undefined case cannot
  // occur here.
  const paging = pagingOf('elements.list', args)!
  return 'refusal' in paging ? paging : cutPage(json({ elements: rows(ids) }), paging)
}

const next = (answer: AgentAnswer) => jsonIn(answer)?.next

test('the pages of a list hold every row once, however many are asked for at a time', () => {
  const first = page('abcde', { kind: 'application', limit: 2 })
  expect(jsonIn(first)).toMatchObject({ elements: rows('ab'), total: 5, shown: 2 })
  // Limit, fields and the order of the arguments may change between pages: only the remaining
  // arguments make up the question.
  const second = page('abcde', { limit: 3, cursor: next(first), kind: 'application', fields: ['name'] })
  expect(jsonIn(second)).toEqual({
    elements: Array.from('cde', (id) => ({ id, name: id.toUpperCase() })),
    total: 5,
    shown: 3,
  })
})

test('when the list has changed, the next page goes on after the last row, or says that this row is gone', () => {
  const cursor = next(page('abcde', { limit: 2 }))
  // The cursor says index 2 and last row b. In the changed list b stands at index 2, so the page
  // starts at 3 with y and c.
  expect(jsonIn(page('xabycde', { limit: 2, cursor }))).toMatchObject({ elements: rows('yc'), moved: true })
  expect(page('acde', { limit: 2, cursor })).toEqual(refused('agent.pageMoved'))
})

test.each([
  { cursor: 'page 2', detail: /^"cursor" is not one/ },
  { cursor: 'p1.2.aa.bb.%', detail: /^"cursor" is not one/ },
  { cursor: next(page('abc', { limit: 1, kind: 'actor' })), detail: /^"cursor" answered another question/ },
  { limit: 0, detail: /^"limit" must be at least 1/ },
])('a page that cannot be found is refused: $detail', ({ detail, ...args }) => {
  expect(page('abc', args)).toMatchObject({
    refusal: 'agent.badArguments',
    detail: expect.stringMatching(detail),
  })
})

test('a cursor reads the same in every version of the app', () => {
  expect(fingerprint('foobar')).toBe('bf9cf968')
  expect(cursorOf('p1.40.0123abcd.89efcdab.care%00a.b')).toEqual({
    at: 40,
    list: '0123abcd',
    question: '89efcdab',
    last: 'care\0a.b',
  })
})

test('what holds no list of the tool comes back whole', () => {
  const paging = pagingOf('elements.list', undefined)!
  const other = json({ note: 'nothing' })
  // The very same answer object is expected, not a copy.
  expect('refusal' in paging || cutPage(other, paging)).toBe(other)
  expect(pagingOf('element.describe', { id: 'a' })).toBeUndefined()
})
