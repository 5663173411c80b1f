import { expect, test } from 'vitest'

import { possibleDuplicates } from './duplicateFinder.ts'
import { duplicatePairs } from './duplicatePairs.ts'
import type { RegisterEntry } from './registerEntry.ts'

const entry = (id: string, more: Partial<RegisterEntry>): RegisterEntry => ({
  id,
  pseudonym: id,
  kind: 'internal',
  state: 'active',
  ...more,
})
const REGISTER = [
  entry('zoe', { name: 'Zoë van der Berg', email: 'zoe@water.example' }),
  entry('mail', { email: 'ada@water.example' }),
  entry('anna', { name: 'Anna' }),
  entry('short', { name: 'Axcxe' }),
  entry('gone', { name: 'Zoe van der Berg', state: 'forgotten' }),
  entry('merged', { mergedInto: 'zoe' }),
]

test.each([
  { typed: { name: 'ZOE  van-der Berg' }, found: ['zoe sameName'] },
  { typed: { name: 'Somebody', email: ' ADA@water.example' }, found: ['mail sameEmail'] },
  { typed: { name: 'Zoo van der Borg' }, found: ['zoe nearName'] },
  { typed: { name: 'Z. Berg' }, found: ['zoe familyAndInitial'] },
  { typed: { name: 'Anne' }, found: [] },
  { typed: { name: 'Ivan!' }, found: [] },
  { typed: { name: 'Abcde' }, found: ['short nearName'] },
  { typed: { name: '' }, found: [] },
  {
    typed: { name: 'Zoe van der Berg', email: 'ada@water.example' },
    found: ['mail sameEmail', 'zoe sameName'],
  },
])('$typed may be $found', ({ typed, found }) => {
  expect(possibleDuplicates(typed, REGISTER).map(({ person, sign }) => `${person.id} ${sign}`)).toEqual(found)
})

test('whoever was said to be somebody else is not asked about again', () => {
  const twins = [entry('one', { name: 'Ada Lind' }), entry('two', { name: 'Ada Lind' })]
  const answered = [{ a: 'two', b: 'one', on: '2026-01-01' }]
  expect(possibleDuplicates(twins[0]!, twins, 'one')).toHaveLength(1)
  expect(possibleDuplicates(twins[0]!, twins, 'one', answered)).toEqual([])
})

test('every pair of the register is found once, the surest first, and keeps the entry that says more', () => {
  const people = [
    entry('ada', { name: 'Adelaide Lind' }),
    entry('left', { name: 'Ada Lind', email: 'ada@water.example', state: 'left' }),
    entry('zoo', { name: 'Zoë Bergman' }),
    entry('zoe', { name: 'Zoe Bergmann', email: 'zoe@water.example' }),
    entry('twin', { name: 'ada lind' }),
  ]
  const told = (distinct = [{ a: 'twin', b: 'ada', on: '2026-01-01' }]) =>
    duplicatePairs(people, distinct).map(({ keep, drop, sign }) => `${keep.id} ${drop.id} ${sign}`)
  expect(told()).toEqual(['twin left sameName', 'zoe zoo nearName', 'ada left familyAndInitial'])
  expect(told([])).toHaveLength(4)
})
