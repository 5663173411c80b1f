import { expect, test } from 'vitest'

import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'

import { pickable } from './pickable.ts'

test('whoever has the typed words in their name goes before those who have them in their address', () => {
  const people = ['Ben Faber', 'Ben Post', 'Ben Kok'].map((name): RegisterEntry => {
    const email = `${name.replace(' ', '.')}@verzeker.example`
    return { id: name, pseudonym: name, kind: 'internal', state: 'active', name, email }
  })
  expect(pickable(people, 'ben k').map(({ name }) => name)).toEqual(['Ben Kok', 'Ben Faber', 'Ben Post'])
})
