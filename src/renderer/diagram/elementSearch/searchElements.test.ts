import { expect, test } from 'vitest'

import { element, landscape } from '#test/drivers/openBoard.ts'

import { searchElements } from './searchElements.ts'

const application = (name: string, rest = {}) => element(name, 'application', rest)
const model = {
  name: 'Acme',
  elements: [
    application('Loose data'),
    application('Old data platform'),
    application('Data platform'),
    application('Data plan'),
    application('Émile', { technology: 'DB2', vendor: 'Ortwin' }),
  ],
  relations: [],
  diagrams: [
    landscape('later', { members: [{ id: 'Data plan' }] }),
    landscape('latest', { members: [{ id: 'Data plan' }] }),
    landscape('open', {
      members: [{ id: 'Old data platform' }, { id: 'Data platform' }, { id: 'Émile' }],
    }),
  ],
}

test.each([
  { query: '  ', finds: [] },
  { query: 'db e', finds: ['Émile on open'] },
  { query: 'ortwin data', finds: [] },
  { query: 'data pl', finds: ['Data platform on open', 'Old data platform on open', 'Data plan on later'] },
  { query: 'loose', finds: ['Loose data on nothing'] },
])('“$query” finds $finds', ({ query, finds }) => {
  const hits = searchElements(model, query, 'open')
  expect(hits.map(({ element: found, view }) => `${found.name} on ${view?.id ?? 'nothing'}`)).toEqual(finds)
})

test('of many the first are read, those that stand nowhere last', () => {
  expect(searchElements(model, 'data', 'open', 3).map(({ element: { id } }) => id)).toEqual([
    'Data platform',
    'Old data platform',
    'Data plan',
  ])
})
