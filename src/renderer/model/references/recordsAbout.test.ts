/*
 * Checks which records are gathered for one element from the open scope and from the analyses of
 * others. The one test mixes unsorted numbers, another subject and an analysis of the open scope
 * itself, so that filter, order and precedence show together.
 */
import { expect, test } from 'vitest'

import type { Decision } from '../kinds/decision.ts'
import type { Observation } from '../kinds/observation.ts'
import { recordsAbout } from './recordsAbout.ts'

const seen = (number: number, more: object = {}) =>
  ({ id: `o${number}`, number, about: ['crm'], history: [], ...more }) as unknown as Observation

test('what is about an element is told by number, that of the open scope first', () => {
  const kept = {
    here: 'sales',
    decisions: [
      { id: 'b', number: 2, subjectId: 'crm' },
      { id: 'a', number: 1, subjectId: 'erp' },
    ] as Decision[],
    observations: [seen(3), seen(1), seen(2, { about: ['erp'] })],
    analyses: [
      { scope: 'west', observations: [seen(5)] },
      { scope: 'sales', observations: [seen(9)] },
      { scope: 'east', observations: [seen(7)] },
    ],
  }
  const { decisions, observations } = recordsAbout(kept, 'crm')
  expect(decisions.map(({ id }) => id)).toEqual(['b'])
  // The analysis of sales, with its o9, is passed over because sales is open; east comes before
  // west although it was given later.
  expect(observations.map(({ scope, observation }) => `${scope} ${observation.id}`)).toEqual([
    'sales o1',
    'sales o3',
    'east o7',
    'west o5',
  ])
})
