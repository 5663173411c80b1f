import { expect, test } from 'vitest'

import { peopleMatching } from '../people/peopleMatching.ts'
import type { RegisterEntry } from '../people/registerEntry.ts'
import { shownEnglish } from '../people/shownPerson.ts'
import { searchAll } from './ranking.ts'
import type { SearchedModel } from './recordIndex.ts'
import { snippet } from './snippet.ts'

const element = (name: string, more: object = {}) => ({
  id: name,
  kind: 'application',
  name,
  lifecycle: 'live',
  ...more,
})

const model = (lists: object) => lists as SearchedModel

test('titles that begin with the query come first, then the others in their order, up to the limit', () => {
  const names = ['An order', 'Órder desk', 'Back order', 'Order intake', 'Reorder']
  const sources = [{ scope: 'sales', model: model({ elements: names.map((name) => element(name)) }) }]
  const found = (query: string, limitPerKind?: number) =>
    searchAll({ sources, query, limitPerKind }).map(({ title }) => title)
  expect(found(' order ')).toEqual(['Órder desk', 'Order intake', 'An order', 'Back order', 'Reorder'])
  expect(found('ORDER', 3)).toEqual(['Órder desk', 'Order intake', 'An order'])
  expect(found('desk order')).toEqual(['Órder desk'])
  expect(found('  ')).toEqual([])
})

test('a record is also found by somebody whom it names, but not by one who signed and was forgotten', () => {
  const entry = { pseudonym: 'KIWI', kind: 'internal', state: 'active' } as const
  const people: RegisterEntry[] = [
    { ...entry, id: 'ann', name: 'Ann' },
    { ...entry, id: 'bob', state: 'forgotten' },
  ]
  const signed = (id: string, person: string) => ({
    id,
    number: 1,
    title: 'Cloud',
    body: '',
    signers: [{ name: { person } }],
  })
  const sources = [{ model: model({ decisions: [signed('one', 'ann'), signed('two', 'bob')] }) }]
  const found = (query: string) =>
    searchAll({ sources, query, people: peopleMatching(people, shownEnglish) }).map(({ kind, id }) => [
      kind,
      id,
    ])
  expect(found('ann cloud')).toEqual([['decision', 'one']])
  expect(found('ann')).toEqual([
    ['decision', 'one'],
    ['person', 'ann'],
  ])
  expect(found('kiwi')).toEqual([['person', 'bob']])
})

test('a snippet is quoted where the title does not say it all', () => {
  const sources = [{ model: model({ elements: [element('Shop', { description: 'Sells *shoes*.' })] }) }]
  expect(searchAll({ sources, query: 'shoes' })).toMatchObject([
    { kind: 'documentation', title: 'Shop', snippet: 'Sells shoes.' },
  ])
  expect(searchAll({ sources, query: 'shop' })).toMatchObject([{ kind: 'element', snippet: '' }])
})

test.each([
  ['the words around the first one found', 'one two three four five', 'three', '…two three…'],
  ['the cells of a table', '| Owner | Finance |\n|---|---|', 'finance', '…er · Finan…'],
  ['a heading only where nothing else holds the word', '## Risk\n\nno risk', 'risk', 'no risk'],
  ['the opening, where no word stands in it', 'first second third', 'gone', 'first seco…'],
  ['no code and no comments', '<!-- risk -->\n```\nrisk\n```\na risk', 'risk', 'a risk'],
])('a snippet shows %s', (_, prose, query, shown) => {
  expect(snippet(prose, query, 5)).toBe(shown)
})
