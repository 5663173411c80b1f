import { expect, test } from 'vitest'

import { isMine, mineCaption, mineOf } from './isMine.ts'
import { type RegisterEntry, registerOf } from './registerEntry.ts'

const person = (id: string, more: Partial<RegisterEntry> = {}): RegisterEntry => ({
  id,
  pseudonym: id.toUpperCase(),
  kind: 'internal',
  state: 'active',
  ...more,
})
const register = registerOf([
  person('mo', { name: 'Mo Özil' }),
  person('mo2', { mergedInto: 'mo' }),
  person('jo'),
])
const account = { id: 'a1', name: 'Özil, Mo' }

test.each([
  { record: { recordedBy: { account: 'a1' } }, mine: true },
  { record: { recordedBy: { person: 'mo2' } }, mine: true },
  { record: { recordedBy: { name: 'Ozil (Sales), Mo' } }, mine: true },
  { record: { recordedBy: { name: 'Mo' } }, mine: false },
  { record: { recordedBy: { person: 'jo' }, by: { person: 'mo' } }, mine: true },
  { record: { by: 'seen by Mo Özil' }, mine: true },
  { record: { by: 'Jo Mo' }, mine: false },
  { record: {}, mine: false },
])('$record is mine: $mine', ({ record, mine }) => {
  expect(isMine(record, mineOf({ account, me: 'mo' }, register))).toBe(mine)
})

test('while names are withheld, nobody is found by theirs', () => {
  const mine = mineOf({ account, me: 'mo' }, register, { withhold: true })
  expect([isMine({ by: 'Mo Özil' }, mine), isMine({ recordedBy: { account: 'a1' } }, mine)]).toEqual([
    false,
    true,
  ])
})

test.each([
  { who: {}, found: false, says: 'nobody' },
  { who: { account }, found: false, says: 'noEntry' },
  { who: { account, me: 'mo' }, found: false, says: 'counts' },
  { who: { account }, found: true, says: undefined },
])('the filter for $who says $says', ({ who, found, says }) => {
  expect(mineCaption(mineOf(who, register), found)).toBe(says)
})
