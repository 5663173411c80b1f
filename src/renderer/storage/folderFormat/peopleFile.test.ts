/*
 * Checks the people file in both directions: what is written reads back tidied, fields from other
 * versions survive a rewrite, and damaged or later files are marked as unwritable.
 */
import { expect, test } from 'vitest'

import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'

import { peopleFileText, readPeopleFile } from './peopleFile.ts'

const person = (id: string): RegisterEntry => ({
  id,
  pseudonym: id.toUpperCase(),
  kind: 'internal',
  state: 'active',
  name: id,
})

// The first two pairs join the same people in opposite order and come back as one, dated
// 2026-01-01. The third falls away, since nobody called 'gone' is in the register.
test('a register comes back from its file, each list sorted and each id once', () => {
  const text = peopleFileText(
    [person('bob'), person('ada')],
    ['zoe', 'eve', 'zoe'],
    [
      { a: 'bob', b: 'ada', on: '2026-02-01' },
      { a: 'ada', b: 'bob', on: '2026-01-01' },
      { a: 'ada', b: 'gone', on: '2026-01-01' },
    ],
  )
  expect(readPeopleFile(text)).toEqual({
    kind: 'read',
    people: [person('ada'), person('bob')],
    removed: ['eve', 'zoe'],
    distinct: [{ a: 'ada', b: 'bob', on: '2026-01-01' }],
  })
  // Empty lists leave no key behind.
  expect(Object.keys(JSON.parse(peopleFileText([])))).toEqual(['people', 'version'])
})

test('what a newer version says of people stays, but for those who are forgotten since', () => {
  const before = JSON.stringify({
    people: ['ada', 'bob'].map((id) => ({ ...person(id), phone: '12' })),
    tags: ['x'],
  })
  // Bob is expected without name and phone: once he is forgotten, nothing is carried over from the
  // earlier text.
  const { name: _name, ...bob } = { ...person('bob'), state: 'forgotten' as const }
  expect(JSON.parse(peopleFileText([{ ...person('ada'), name: 'Ada' }, bob], [], [], before))).toEqual({
    version: 1,
    people: [{ ...person('ada'), name: 'Ada', phone: '12' }, bob],
    tags: ['x'],
  })
})

// The last case also holds a row that does not read, yet says 'later', because the version is
// checked first.
test.each([
  { what: 'no file', text: undefined, read: { kind: 'absent' } },
  { what: 'nothing in it', text: '', read: { kind: 'absent' } },
  { what: 'a cut text', text: '{"people": [', read: { kind: 'unwritable', why: 'unreadable', people: [] } },
  { what: 'no list', text: '{"people": {}}', read: { kind: 'unwritable', why: 'unreadable', people: [] } },
  {
    what: 'somebody who does not read',
    text: JSON.stringify({ people: [person('ada'), { id: 'x' }] }),
    read: { kind: 'unwritable', why: 'unreadable', people: [person('ada')] },
  },
  {
    what: 'a later version',
    text: JSON.stringify({ version: 2, people: [person('ada'), { id: 'x' }], removed: ['eve', '', 'eve'] }),
    read: { kind: 'unwritable', why: 'later', people: [person('ada')], removed: ['eve'] },
  },
])('a people file with $what tells whether it may be written over', ({ text, read }) => {
  expect(readPeopleFile(text)).toEqual(read)
})
