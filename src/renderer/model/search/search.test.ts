import { expect, test } from 'vitest'

import { peopleMatching } from '../people/peopleMatching.ts'
import type { RegisterEntry } from '../people/registerEntry.ts'
import { shownEnglish } from '../people/shownPerson.ts'
import { searchAll, searchKinds } from './ranking.ts'
import type { SearchedModel } from './recordIndex.ts'
import { snippet } from './snippet.ts'
import { treeSources } from './treeSources.ts'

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

test('all that a kind holds is counted, and shown where it is asked for whole', () => {
  const sources = [{ model: model({ elements: ['a1', 'a2', 'a3'].map((name) => element(name)) }) }]
  const found = (whole?: 'element') =>
    searchKinds({ sources, query: 'a', limitPerKind: 2, whole: new Set(whole ? [whole] : []) }).map(
      ({ hits, count }) => [hits.length, count],
    )
  expect([found(), found('element')]).toEqual([[[2, 3]], [[3, 3]]])
})

test('of an element that several scopes hold, the scope of the person answers, else the one that defines it', () => {
  const scope = (path: string, names: readonly string[]) => ({
    path,
    model: model({ elements: names.map((name) => element(name)) }),
  })
  const scopes = [scope('a', ['Shop', 'Till', 'Lost']), scope('b', ['Shop', 'Till', 'Lost'])]
  const sources = treeSources({
    here: scope('c', ['Till']),
    scopes,
    masterOf: (id) => (id === 'Lost' ? undefined : 'b'),
  })
  const found = (query: string) => searchAll({ sources, query }).map((hit) => hit.scope)
  expect([found('shop'), found('till'), found('lost')]).toEqual([['b'], ['c'], ['a']])
})

test('what the scopes above say comes before what others say, the nearest first', () => {
  const scopes = ['', 'a', 'b', 'b/c', 'b/c/d'].map((path) => ({
    path,
    model: model({ roles: [{ id: path, name: 'Lead' }] }),
  }))
  const sources = treeSources({ here: scopes[4]!, scopes, masterOf: () => undefined })
  expect(searchAll({ sources, query: 'lead' }).map(({ scope }) => scope)).toEqual([
    'b/c/d',
    'b/c',
    'b',
    '',
    'a',
  ])
})

test('a record is found by its number, and leads to where it is shown', () => {
  const decisions = [{ id: 'd', number: 7, title: 'Cloud', body: '', signers: [] }]
  const relations = [{ id: 'line', sourceId: 'gone', targetId: 'Shop', type: 'flow', label: 'orders' }]
  const comments = [
    { id: 'c', about: { kind: 'decision', id: 'd' }, body: 'why orders?' },
    { id: 'e', about: { kind: 'element', id: 'Shop' }, body: 'who pays?' },
  ]
  const sources = [{ model: model({ decisions, relations, comments, elements: [element('Shop')] }) }]
  const places = (query: string) => searchAll({ sources, query }).map(({ opens }) => opens)
  expect(places('adr-7')).toEqual([{ page: 'decisions', id: 'd' }])
  expect(places('orders')).toEqual([
    { page: 'element', id: 'Shop', line: 'line' },
    { page: 'decisions', id: 'd', comment: 'c' },
  ])
  expect(places('who pays')).toEqual([{ page: 'element', id: 'Shop', field: 'comments', comment: 'e' }])
})

test.each([
  [
    'a note on how it does',
    { elements: [element('Till', { aspects: { safe: { status: 'bad', note: 'Shared key' } } })] },
  ],
  [
    'a group on a board',
    { diagrams: [{ id: 'b', name: 'Shop', kind: 'layer7', groups: [{ id: 'g', name: 'Keys' }] }] },
  ],
  [
    'the role of who signs',
    {
      decisions: [
        { id: 'd', number: 1, title: '', body: '', signers: [{ name: 'Ann', role: 'Key holder' }] },
      ],
    },
  ],
])('a record is found by %s', (_, lists) => {
  expect(searchAll({ sources: [{ model: model(lists) }], query: 'key' })).toHaveLength(1)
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
  [
    'the same after letters that are searched as two',
    'Große Straßen, süße Maße: risk bleibt',
    'risk',
    '…aße: risk…',
  ],
  ['no code and no comments', '<!-- risk -->\n```\nrisk\n```\na risk', 'risk', 'a risk'],
])('a snippet shows %s', (_, prose, query, shown) => {
  expect(snippet(prose, query, 5)).toBe(shown)
})
