import { expect, test } from 'vitest'

import { drawPseudonym } from '../people/pseudonyms.ts'
import { personFrom, withoutNames, type RegisterEntry } from '../people/registerEntry.ts'
import { shownEnglish, shownEntry } from '../people/shownPerson.ts'
import { type PeopleChange, type PeopleChanged, changePeople } from './changePeople.ts'

const person = (id: string, more: Partial<RegisterEntry> = {}): RegisterEntry => ({
  id,
  pseudonym: id.toUpperCase(),
  kind: 'internal',
  state: 'active',
  name: id,
  ...more,
})
const merged = (id: string, mergedInto: string): RegisterEntry => ({
  id,
  pseudonym: id.toUpperCase(),
  kind: 'internal',
  state: 'active',
  mergedInto,
})
const { name: _name, ...gone } = person('gone', {
  state: 'forgotten',
  leftOn: '2026-01-01',
  forgottenOn: '2026-02-01',
})
const left = person('left', { state: 'left', leftOn: '2026-01-01' })
const PEOPLE = [
  person('ada', { email: 'ada@a.example' }),
  person('bob'),
  left,
  gone,
  merged('rob', 'bob'),
  merged('old', 'gone'),
]
const DAY = '2026-03-01'

const after = (change: PeopleChange, people = PEOPLE) => changePeople(people, change) as PeopleChanged
const entryAfter = (id: string, change: PeopleChange) => after(change).people.find((entry) => entry.id === id)

test.each<{ refused: string; changes: readonly PeopleChange[] }>([
  {
    refused: 'people.nameRequired',
    changes: [
      { kind: 'add', person: { name: '  ' } },
      { kind: 'change', id: 'ada', patch: { name: '' } },
    ],
  },
  { refused: 'people.badEmail', changes: [{ kind: 'add', person: { name: 'Eve', email: 'eve at a@a' } }] },
  {
    refused: 'people.badDay',
    changes: [
      { kind: 'leave', id: 'ada', on: '2026-02-30' },
      { kind: 'forget', id: 'ada', on: '' },
    ],
  },
  { refused: 'people.notActive', changes: [{ kind: 'leave', id: 'left', on: DAY }] },
  { refused: 'people.notLeft', changes: [{ kind: 'takeBackLeaving', id: 'ada' }] },
  { refused: 'people.notForgotten', changes: [{ kind: 'remove', id: 'left' }] },
  {
    refused: 'people.forgotten',
    changes: [
      { kind: 'change', id: 'gone', patch: { name: 'Back' } },
      { kind: 'distinct', a: 'ada', b: 'gone', on: DAY },
    ],
  },
  {
    refused: 'people.merged',
    changes: [
      { kind: 'merge', from: 'ada', into: 'rob' },
      { kind: 'leave', id: 'rob', on: DAY },
    ],
  },
  {
    refused: 'people.badMerge',
    changes: [
      { kind: 'merge', from: 'ada', into: 'ada' },
      { kind: 'merge', from: 'ada', into: 'gone' },
    ],
  },
  { refused: 'people.mergeAsks', changes: [{ kind: 'merge', from: 'ada', into: 'left' }] },
  { refused: 'people.badDistinct', changes: [{ kind: 'distinct', a: 'ada', b: 'ada', on: DAY }] },
  { refused: 'people.unknown', changes: [{ kind: 'forget', id: 'nobody', on: DAY }] },
])('a change is refused with $refused', ({ refused, changes }) => {
  for (const change of changes) expect(changePeople(PEOPLE, change)).toEqual({ refused })
})

test('a person joins, leaves, comes back, is forgotten and is removed for good', () => {
  const added = after({ kind: 'add', person: { name: ' Eve  Ray ', email: ' Eve@A.example' } })
  expect(added.people.at(-1)).toMatchObject({ name: 'Eve Ray', email: 'eve@a.example', state: 'active' })
  expect(entryAfter('ada', { kind: 'change', id: 'ada', patch: { email: null } })).toEqual(person('ada'))
  expect(entryAfter('ada', { kind: 'change', id: 'ada', patch: { name: 'Ada L' } })).toEqual(
    person('ada', { name: 'Ada L', email: 'ada@a.example' }),
  )
  expect(entryAfter('ada', { kind: 'leave', id: 'ada', on: DAY })).toMatchObject({
    state: 'left',
    leftOn: DAY,
  })
  expect(entryAfter('left', { kind: 'takeBackLeaving', id: 'left' })).toEqual(person('left'))
  expect(entryAfter('ada', { kind: 'forget', id: 'ada', on: DAY })).toEqual({
    id: 'ada',
    pseudonym: 'ADA',
    kind: 'internal',
    state: 'forgotten',
    leftOn: DAY,
    forgottenOn: DAY,
  })
  const removed = ['gone', 'old']
  expect(after({ kind: 'remove', id: 'gone' })).toMatchObject({ changed: [], removed, tombstones: removed })
})

test('who is merged leads on to the other, with all that led to them and the answers about them', () => {
  const distinct = [
    { a: 'ada', b: 'bob', on: '2026-02-02' },
    { a: 'bob', b: 'left', on: '2026-02-02' },
    { a: 'left', b: 'ada', on: '2026-01-01' },
  ]
  const merge = { kind: 'merge', from: 'bob', into: 'left', leaving: 'stillHere' } as const
  const answer = changePeople(PEOPLE, merge, {}, new Set(), distinct) as PeopleChanged
  expect(answer.people.filter(({ id }) => answer.changed.includes(id))).toEqual([
    merged('bob', 'left'),
    person('left'),
    merged('rob', 'left'),
  ])
  expect(answer.distinct).toEqual([{ a: 'left', b: 'ada', on: '2026-01-01' }])
})

test.each<{
  what: string
  carried: readonly RegisterEntry[]
  removed?: readonly string[]
  becomes: Partial<PeopleChanged>
}>([
  {
    what: 'an earlier copy of somebody who left changes nothing',
    carried: [person('left')],
    becomes: { changed: [] },
  },
  {
    what: 'a copy without names keeps those known here',
    carried: withoutNames([person('ada')]),
    becomes: { changed: [] },
  },
  {
    what: 'who was removed here stays removed',
    carried: [person('dead'), merged('ghost', 'dead')],
    becomes: { changed: [] },
  },
  {
    what: 'who was removed there goes, with all that led to them',
    carried: [],
    removed: ['bob'],
    becomes: { removed: ['bob', 'rob'] },
  },
  {
    what: 'a longer way is made straight',
    carried: [merged('bob', 'ada')],
    becomes: { changed: ['bob', 'rob'] },
  },
  { what: 'a circle is not made', carried: [merged('bob', 'rob')], becomes: { changed: [] } },
])('when people are brought in, $what', ({ carried, removed = [], becomes }) => {
  const change = { kind: 'bringIn', people: carried, removed } as const
  expect(changePeople(PEOPLE, change, {}, new Set(['dead']))).toMatchObject(becomes)
})

test('a pseudonym is new, and longer once half of the codes are taken', () => {
  const draws = [0, 0, 0, 0, 0, 0, 0, 0.999]
  const first = drawPseudonym(new Set(), () => 0)
  const second = drawPseudonym(new Set([first]), () => draws.shift()!)
  expect([second === first, second.length === first.length]).toEqual([false, true])
  const half = { size: 28 ** 4 / 2, has: () => false } as unknown as ReadonlySet<string>
  expect(drawPseudonym(half)).toHaveLength(first.length + 1)
})

test('a stored entry is read without what it must not say', () => {
  const stored = { ...person('ada', { state: 'forgotten' }), kind: 'robot', email: 'a@a', leftOn: '' }
  expect(personFrom(stored)).toEqual({ id: 'ada', pseudonym: 'ADA', kind: 'internal', state: 'forgotten' })
  expect(personFrom({ id: 'ada' })).toBeUndefined()
  expect([gone, left, merged('rob', 'bob')].map((entry) => shownEnglish(shownEntry(entry)))).toEqual([
    'Former colleague GONE',
    'left',
    'Name withheld (ROB)',
  ])
})
