import { expect, test } from 'vitest'

import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'

import { pickable } from './pickable.ts'

test('whoever has the typed words in their name goes before those who have them in their address', () => {
  const people = ['Ben Faber', 'Ben Post', 'Ben Kok'].map((name): RegisterEntry => {
    const email = `${name.replace(' ', '.')}@verzeker.example`
    return { id: name, pseudonym: name, kind: 'internal', state: 'active', name, email }
  })
  expect(pickable(people, '2026-06-01', 'ben k').map(({ name }) => name)).toEqual([
    'Ben Kok',
    'Ben Faber',
    'Ben Post',
  ])
})

test('whoever is known to leave can be chosen until their last day', () => {
  const ann = { id: 'ann', pseudonym: 'a', kind: 'internal', state: 'left', name: 'Ann' } as const
  const people: RegisterEntry[] = [{ ...ann, leftOn: '2026-09-30' }]
  expect(pickable(people, '2026-09-30')).toEqual(people)
  expect(pickable(people, '2026-10-01')).toEqual([])
})
