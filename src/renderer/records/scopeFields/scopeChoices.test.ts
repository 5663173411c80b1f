import { expect, test } from 'vitest'

import { translator } from '#shared/words/translate.ts'

import { pickableBy, scopeChoices, unitTypeChoicesOf } from './scopeChoices.ts'

test('a unit is offered the scopes that it does not serve yet, each by the way to it', () => {
  const nameOfScope = (path: string) => path.toUpperCase().slice(-1)
  expect(scopeChoices({ scopes: ['', 'a', 'a/b'], leave: ['a'], nameOfScope })).toEqual([
    { id: 'a/b', label: 'A › B' },
  ])
})

test('a choice that may not be changed says so, unless it is refused for another reason', () => {
  const taken = { id: 'taken', label: 'Taken', disabled: true, note: 'Taken' }
  const choices = [taken, { id: 'mine', label: 'Mine' }, { id: 'theirs', label: 'Theirs' }]
  const picked = pickableBy(choices, (id) => id === 'mine', translator('en'))
  expect(picked.slice(0, 2)).toEqual(choices.slice(0, 2))
  expect(picked[2]).toMatchObject({ disabled: true, note: translator('en')('common.pick.readOnly') })
})

test('a unit type is offered from its first day to its last', () => {
  const type = (id: string, days: object) => ({ id, name: id, within: [], slots: [], ...days })
  const types = [
    type('ends', { until: '2030-01-01' }),
    type('comes', { from: '2030-01-02' }),
    type('stays', {}),
  ]
  expect(unitTypeChoicesOf(types, '2030-01-01').map(({ id }) => id)).toEqual(['ends', 'stays'])
})
