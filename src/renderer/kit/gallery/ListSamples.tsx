/*
 * Shows the list in its full form with columns, groups, sorting and ticks, and in three plain
 * forms. Constant groups supply the rows, while `Observations` holds the ticks, the selection and
 * the sort in its own state. `ListsPage` puts that list in a page with filters and grouping, and
 * `ListsFilterOpen` opens a control of that page through `Opened`. The page's filter state is not
 * handed to the list, so choosing a filter leaves the rows as they are.
 */
import { useState } from 'react'

import { Button } from '../buttons/Button.tsx'
import type { Filters } from '../list/filterChoices.ts'
import { List } from '../list/List.tsx'
import { ListPage } from '../list/ListPage.tsx'
import type { ListColumn, ListGroup, ListRow } from '../list/listRows.ts'
import { Opened } from './Opened.tsx'

/**
 * The ids must equal the keys that `row` writes into `cells`: `seen`, `by` and `last`.
 */
const SEEN: ListColumn[] = [
  { id: 'seen', label: 'Seen', width: '4rem' },
  { id: 'by', label: 'Recorded by', width: 'max-content', sortable: true },
  { id: 'last', label: 'Last seen', width: '7rem', sortable: true },
]
/**
 * Uses the code as the row's id too, so codes must be unique across the groups. `also` is spread
 * last and replaces a field of the same name: giving `cells` there would drop all three built from
 * the arguments.
 */
const row = (
  code: string,
  text: string,
  seen: string,
  by: string,
  last: string,
  also: Partial<ListRow> = {},
) => ({
  id: code,
  code,
  text,
  cells: { seen, by, last },
  ...also,
})
/**
 * The stages show different mixes of extras: unread, a rail with or without a label, a fact,
 * actions and end content. `settled` states its own count, and `Observations` folds it by that id.
 */
const GROUPS: ListGroup[] = [
  {
    id: 'new',
    label: 'New',
    rows: [
      row('OB-0041', 'Two meters hang at one address after a move', '× 4', 'Mira Oldenkamp', '12 Jun 2026', {
        unread: true,
        rail: { tone: 'bad', label: 'Fix' },
      }),
      row('OB-0040', 'Same place listed twice after street renaming', '× 2', 'Jonas Brede', '9 Jun 2026', {
        unread: true,
      }),
      row(
        'OB-0038',
        'Night import stops when the land register is late',
        '× 7',
        'Mira Oldenkamp',
        '2 Jun 2026',
      ),
    ],
  },
  {
    id: 'why',
    label: 'Asking why',
    rows: [
      row('OB-0036', 'Swap photos arrive without a meter number', '× 11', 'Sanne Vroling', '30 May 2026', {
        rail: { tone: 'bad' },
        actions: <Button size="small">Add a cause</Button>,
      }),
      row('OB-0035', 'Clerks keep their own list of blocked places', '× 5', 'Ada Lindqvist', '28 May 2026', {
        fact: '3 causes so far',
        end: <Button size="small">Join</Button>,
      }),
    ],
  },
  {
    id: 'solving',
    label: 'Being solved',
    rows: [
      row(
        'OB-0024',
        'Die Handelsregisterdatenaustauschschnittstelle meldet wochenlang Zähler als aktiv, die längst ausgebaut sind',
        '× 9',
        'Mira Oldenkamp',
        '2 Apr 2026',
        { fact: 'SO-0009 on trial until 1 August, and then for another month', rail: { tone: 'good' } },
      ),
    ],
  },
  { id: 'settled', label: 'Settled', count: 2, rows: [row('OB-0002', 'Old', '', '', '')] },
]

/**
 * The option values are what the filter state stores: `about: ['register']` in `ListsPage` points
 * at the first option here. Some options leave out `word`, so both forms are covered.
 */
const FIELDS = [
  {
    id: 'about',
    label: 'About',
    narrow: true,
    options: [
      { value: 'register', label: 'Meter register', word: 'about Meter register', count: 7, group: 'Live' },
      { value: 'crew', label: 'Crew app', count: 3, group: 'Live' },
      { value: 'letters', label: 'Letter press', count: 1, group: 'Retiring' },
    ],
  },
  { id: 'seen', label: 'Seen', options: [{ value: 'year', label: 'This year', word: 'seen this year' }] },
]

/**
 * The counts in `shown` are fixed at 11 of 34 and follow neither the filters nor the rows below.
 */
export function ListsPage() {
  const [filters, filter] = useState<Filters>({ about: ['register'], seen: ['year'] })
  const [group, setGroup] = useState<string | null>('stage')
  return (
    <div style={{ display: 'flex', height: '100vh' }}>
      <ListPage
        title="Observations"
        about="What people saw in Metering, and what was done about it"
        filter={{
          findLabel: 'Find an observation',
          fields: FIELDS,
          filters,
          onFilters: filter,
          groups: [{ id: 'stage', label: 'Stage' }],
          group,
          onGroup: setGroup,
          shown: { count: 11, total: 34 },
        }}
        create={{ label: 'New observation', onPress: () => {} }}
      >
        <Observations />
      </ListPage>
    </div>
  )
}

/**
 * What opens is whichever `button` comes first in the page's markup, so putting another one before
 * it changes this sample.
 */
export function ListsFilterOpen() {
  return (
    <Opened>
      <ListsPage />
    </Opened>
  )
}

export function Lists() {
  return (
    <div style={{ padding: 'var(--s-5)' }}>
      <Observations />
    </div>
  )
}

/**
 * Ticks and selection are row ids from `GROUPS`, so renaming a code there means changing it here
 * as well. The sort is only remembered: `GROUPS` is passed in the same order whatever column is
 * chosen.
 */
function Observations() {
  const [checked, tick] = useState<ReadonlySet<string>>(new Set(['OB-0041', 'OB-0040']))
  const [selected, select] = useState('OB-0036')
  const [sort, setSort] = useState({ column: 'last', descending: true })
  return (
    <List
      label="Observations"
      groups={GROUPS}
      columns={SEEN}
      itemLabel="Observation"
      sort={sort}
      onSort={setSort}
      checked={checked}
      onCheckedChange={tick}
      bulkActions={<Button size="small">Merge</Button>}
      selectedId={selected}
      onOpen={select}
      defaultFolded={['settled']}
    />
  )
}

/**
 * The tree is a flat run of rows: Metering and Billing belong to Customers by their `depth` of 1
 * and by following it.
 */
const TREE: ListGroup[] = [
  {
    id: '',
    label: '',
    rows: [
      { id: 'customers', text: 'Customers', depth: 0 },
      { id: 'metering', text: 'Metering', depth: 1, note: '41' },
      { id: 'billing', text: 'Billing', depth: 1 },
    ],
  },
]

/**
 * Keeps just id and text from the seven rows of `GROUPS`, so rails, facts and actions are gone
 * from these lists. The doors take the first three: OB-0041, OB-0040 and OB-0038.
 */
export function ListsPlain() {
  const rows = GROUPS.flatMap((group) => group.rows).map(({ id, text }) => ({ id, text }))
  return (
    <div style={{ display: 'grid', gap: 'var(--s-5)', padding: 'var(--s-5)' }}>
      <List label="Scopes" density="compact" groups={TREE} />
      <div style={{ width: '20rem' }}>
        <List label="Wrapped" wrap groups={[{ id: '', label: '', rows }]} />
      </div>
      <div style={{ width: '30rem' }}>
        <List label="Doors" doors groups={[{ id: '', label: '', rows: rows.slice(0, 3) }]} />
      </div>
    </div>
  )
}
