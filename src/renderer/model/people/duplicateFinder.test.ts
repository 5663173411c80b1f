import { expect, test } from 'vitest'

import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'

import { possibleDuplicates } from './possibleDuplicates.ts'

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
  entry('gone', { name: 'Zoe van der Berg', state: 'forgotten' }),
  entry('merged', { mergedInto: 'zoe' }),
]

test.each([
  { typed: { name: 'ZOE  van-der Berg' }, found: ['zoe sameName'] },
  { typed: { name: 'Somebody', email: ' ADA@water.example' }, found: ['mail sameEmail'] },
  { typed: { name: 'Zoo van der Borg' }, found: ['zoe nearName'] },
  { typed: { name: 'Z. Berg' }, found: ['zoe familyAndInitial'] },
  { typed: { name: 'Anne' }, found: [] },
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
