import { expect, test } from 'vitest'

import { findSolution } from '#renderer/model/analysis/labels.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { refused } from '#shared/agentTools/agentAnswer.ts'

import { freshId } from './freshId.ts'
import { inUse } from './inUse.ts'
import { personArgument } from './personArgument.ts'
import { recordNamed } from './recordNamed.ts'

test('a person is written by the entry that now stands for them, and anybody else as they were named', () => {
  const entry = { pseudonym: 'KIWI', kind: 'internal', state: 'active' } as const
  const people: RegisterEntry[] = [
    { id: 'ann', ...entry },
    { id: 'old', mergedInto: 'ann', ...entry },
  ]
  expect(personArgument({ person: 'old' }, { people }, 'by')).toEqual({ person: { person: 'ann' } })
  expect(personArgument('The team', { people }, 'by')).toEqual({ person: 'The team' })
  expect(personArgument({ person: 'gone' }, { people }, 'by')).toEqual(
    refused('agent.unknownId', 'by: person gone'),
  )
})

test('a record is named by its id or by its label', () => {
  const solutions = [{ id: 'so', number: 4 }] as Solution[]
  const named = (said: string | null) => recordNamed('solution', said, (id) => findSolution(solutions, id))
  expect(named('SO-0004')).toBe(solutions[0])
  expect(named(null)).toEqual(refused('agent.unknownId', 'solution null'))
})

test('what is used by much names the first, and says how many more there are', () => {
  expect(inUse([])).toBeUndefined()
  const uses = Array.from({ length: 30 }, (_, at) => `use ${at}`)
  expect(inUse(uses)?.detail).toMatch(/^use 0; .*use 24; and 5 more$/)
})

test('a new id steps aside from those that are taken', () => {
  const taken = ['role-1', 'role-1-2']
  expect(freshId('role', { makeId: () => 'role-1' }, (id) => taken.includes(id))).toBe('role-1-3')
})
