import { expect, test } from 'vitest'

import { compared, didYouMean, listed, type ListReaders, readListView, writeListView } from './listView.ts'

interface App {
  readonly name: string
  readonly owner?: string
  readonly uses?: readonly string[]
}

const readers: ListReaders<App> = {
  words: ({ name, owner = '' }) => [name, owner],
  filterBy: { owner: ({ owner }) => owner, uses: ({ uses }) => uses },
  sortBy: { name: ({ name }) => name },
  groupBy: { owner: ({ owner = '' }) => ({ id: owner, label: owner.toUpperCase() }) },
}

const apps: readonly App[] = [
  { name: 'item 10', owner: 'x', uses: ['db'] },
  { name: 'Café Noir', owner: 'y', uses: ['db', 'web'] },
  { name: 'item 9', owner: 'x' },
]

const shown = (query: string) =>
  listed(apps, readListView(query), readers).map(({ id, rows }) => [id, ...rows.map(({ name }) => name)])

test('a list text gives back the view it was written from, over the keys of others', () => {
  const text = 'q=crm&f.owner=u1&f.owner=u2&sort=-name&cols=name%2Cowner'
  const view = readListView(text)
  expect(view).toMatchObject({
    find: 'crm',
    filters: { owner: ['u1', 'u2'] },
    sort: { column: 'name', descending: true },
    columns: ['name', 'owner'],
  })
  expect(writeListView(view)).toBe(text)
  expect(readListView('f.owner=&sort=&cols=')).toEqual({ ...readListView(''), columns: [] })
})

test.each([
  { query: 'q=noir+cafe', rows: [['', 'Café Noir']] },
  { query: 'f.owner=x&f.uses=db', rows: [['', 'item 10']] },
  { query: 'f.uses=web&f.uses=none', rows: [['', 'Café Noir']] },
  { query: 'sort=name', rows: [['', 'Café Noir', 'item 9', 'item 10']] },
  {
    query: 'sort=-name&group=owner',
    rows: [
      ['x', 'item 10', 'item 9'],
      ['y', 'Café Noir'],
    ],
  },
  { query: 'q=nothing', rows: [] },
  {
    query: 'f.__proto__=x&f.constructor=y&sort=toString&group=valueOf',
    rows: [['', ...apps.map((a) => a.name)]],
  },
])('the list at $query', ({ query, rows }) => {
  expect(shown(query)).toEqual(rows)
})

test('what says nothing is sorted last, whichever way the rest runs', () => {
  const keys = [null, 'b', '', 'a']
  const sorted = (descending: boolean) =>
    keys.toSorted((one, other) => compared(one, other, descending)).filter(Boolean)
  expect(keys.toSorted((one, other) => compared(one, other, true)).slice(0, 2)).toEqual(['b', 'a'])
  expect(sorted(false)).toEqual(['a', 'b'])
})

test.each([
  { find: 'servce', meant: 'Service' },
  { find: 'desks', meant: 'desk' },
  { find: 'desk', meant: null },
  { find: 'de', meant: null },
  { find: 'printer', meant: null },
])('$find may have meant $meant', ({ find, meant }) => {
  expect(didYouMean(find, ['Service desk (old)'])).toBe(meant)
})
