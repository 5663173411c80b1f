/*
 * Checks how a reference to a person is read, compared, collected and shown. The first three tests
 * work on bare values and need no register. The later ones build a small register with entry and
 * pass it to personNames, whose result answers from that list alone. A person merged into another
 * counts as that other one throughout.
 */
import { expect, test } from 'vitest'

import { personNames } from '../people/personNames.ts'
import type { RegisterEntry } from '../people/registerEntry.ts'
import { personIdsIn, personRefFromKey, personRefKey, personRefOf, sameRef } from './personReference.ts'

test.each([
  { value: ' Ada ', reference: ' Ada ' },
  { value: { person: 'p1', extra: 1 }, reference: { person: 'p1' } },
  { value: '  ', reference: undefined },
  { value: { person: '' }, reference: undefined },
  { value: 3, reference: undefined },
])('$value means $reference', ({ value, reference }) => {
  expect(personRefOf(value)).toEqual(reference)
  // Blank values give undefined on both sides, since && stops before a key is made. Otherwise the
  // key must lead back to the same reference: ' Ada ' becomes 'name: Ada ' and keeps its spaces.
  expect(reference && personRefFromKey(personRefKey(reference))).toEqual(reference)
})

test.each([
  { one: 'Ada', other: 'ADA', same: true },
  { one: { person: 'rob' }, other: { person: 'bob' }, same: true },
  { one: { person: 'bob' }, other: 'bob', same: false },
  { one: '', other: '', same: false },
])('$one and $other are the same: $same', ({ one, other, same }) => {
  // Ids are compared after this mapping, so rob equals bob; plain names skip it and only ignore
  // case. A picked person never equals a plain name, even with the same letters.
  expect(sameRef(one, other, (id) => (id === 'rob' ? 'bob' : id))).toBe(same)
})

test('everybody whom records name is found at any depth', () => {
  const records = {
    observations: [{ by: { person: 'a' }, recordedBy: { person: 'b', via: 'x' } }, { by: 'Ada' }],
    assignments: [{ person: { person: 'c' }, reportsTo: [{ to: { unit: 'u', role: 'r', person: 'd' } }] }],
  }
  // The order is that of the walk, field by field and depth first. The plain name 'Ada' adds
  // nothing, because only a text under a person field counts.
  expect([...personIdsIn(records)]).toEqual(['a', 'b', 'c', 'd'])
})

const entry = (id: string, more: Partial<RegisterEntry> = {}): RegisterEntry => ({
  id,
  pseudonym: `code-${id}`,
  kind: 'internal',
  state: 'active',
  ...more,
})
const PEOPLE = [
  entry('bob', { name: 'Bób Baker' }),
  entry('rob', { mergedInto: 'bob' }),
  entry('gone', { state: 'forgotten' }),
]
/**
 * Joins key and values with spaces, so an expected text shows both the message chosen and what was
 * filled in.
 */
const words = (key: string, values?: object) => [key, ...Object.values(values ?? {})].join(' ')

test('people are named by what the register says of them now', () => {
  const names = personNames({ people: PEOPLE, me: 'rob' }, words)
  expect(names.text({ person: 'rob' })).toBe('Bób Baker')
  expect(names.text({ person: 'gone' })).toBe('people.former code-gone')
  expect(names.text({ person: 'nobody' })).toBe('people.formerUnknown')
  expect(names.text('A team')).toBe('A team')
  expect([names.nameOf('rob'), names.nameOf('gone')]).toEqual(['Bób Baker', undefined])
  expect(names.isMe({ person: 'bob' })).toBe(true)
  expect(['bob', 'gone', 'nobody'].map((person) => names.apart({ person }))).toEqual([false, true, true])
})

test('people are found by these words, the merged ones with whom they were merged into', () => {
  const { match } = personNames({ people: PEOPLE }, words)
  expect([...match('bob')]).toEqual(['bob', 'rob'])
  expect(match.entries(['bob', 'bak'])).toEqual([{ id: 'bob', title: 'Bób Baker', state: 'active' }])
  // A merged entry is not offered on its own, though match('bob') above still includes its id.
  expect(match.entries(['rob'])).toEqual([])
})

test('until the register is read, only plain names are said', () => {
  const names = personNames(undefined, words)
  expect([names.text({ person: 'bob' }), names.text('Ada'), names.text(undefined)]).toEqual(['…', 'Ada', ''])
  // Without a register nobody can be told to have left, so nobody is set apart yet.
  expect(names.apart({ person: 'bob' })).toBe(false)
})
