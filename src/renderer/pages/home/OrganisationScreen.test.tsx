import { cleanup, render, screen, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { summaryOf } from '#renderer/model/repositories/readScopes.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import { repositoriesOver } from '#renderer/storage/kept/keptRepositories.ts'
import { Source } from '#renderer/storage/kept/source.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'
import { AppAround, type Heard } from '#test/drivers/frameDriver.tsx'

import { OrganisationScreen } from './OrganisationScreen.tsx'
import type { OrganisationHome } from './state/useOrganisation.ts'

const NOTHING_ASKED = { dialogs: { dialog: { kind: 'none' } }, views: {} } as OrganisationHome

const RECENT = [
  { scope: '', page: 'decisions', id: 'd1', in: 'Acme', at: '2026-06-17T09:00:00Z' },
  { scope: '', page: 'decisions', id: 'd2', in: 'Acme', at: '2026-06-17T08:00:00Z' },
  { scope: 'mine', page: 'board', id: 'b', name: 'My notes', in: 'Mine', at: '2026-06-16T10:00:00Z' },
  { scope: 'gone', page: 'board', id: 'b', name: 'Old board', in: 'Gone', at: '2026-06-16T09:00:00Z' },
]

interface Stored {
  readonly name?: string
  readonly hasBoard?: boolean
  readonly boardKind?: string
  readonly readOnly?: boolean
  readonly at?: string
  /** The scope of the home is there, and would not read. */
  readonly isUnread?: boolean
  /** Files that did not read. */
  readonly unreadable?: readonly string[]
  /** In the scope of the home. */
  readonly elements?: readonly object[]
}

async function openHome({
  name = '',
  hasBoard = false,
  boardKind = 'layer7',
  readOnly = false,
  at = '',
  isUnread = false,
  unreadable,
  elements = [],
}: Stored): Promise<Heard> {
  const repositories = memoryRepositories()
  const { scopes } = repositories
  if (at !== '' && !isUnread) await ensureScope(scopes, at, { name: at })
  const view = {
    id: 'main',
    name: 'At a glance',
    kind: boardKind,
    members: new Map(),
    geometry: { nodes: new Map() },
  }
  await changeScope(scopes, '', () => [
    { type: 'project.settings', patch: { name } },
    ...(hasBoard ? [{ type: 'diagram.create', diagram: view, put: true }] : []),
  ])
  const listing = summaryOf(await scopes.tree())
  await changeScope(scopes, at, () => elements.map((element) => ({ type: 'element.create', element })))
  const stateOf = scopes.state.bind(scopes)
  scopes.state = async (id) => {
    const state = await stateOf(id)
    return state && { ...state, ...(unreadable && { unreadable }) }
  }
  const heard: Heard = { places: [], commands: [] }
  const findings = {
    initiatives: 0,
    localObservations: 0,
    platformTree: {},
    treeFindings: () => new Map(),
    register: () => [],
    technology: () => [],
  }
  render(
    <AppAround
      heard={heard}
      options={{
        readOnly,
        preferences: { recentPlaces: { 'browser:': RECENT } },
        scopes: [
          ...flattenScopes(listing),
          ...(hasBoard ? [{ path: 'mine', name: 'Mine', personal: true, diagrams: 0, children: [] }] : []),
        ],
        frame: { place: { scope: at, page: 'home' } },
        props: { repositories },
        parts: { findings } as object,
        organisation: {
          open: (scope, { page, kind }) => void heard.places.push({ scope, page, id: kind }),
          ...(isUnread && { tree: { ...listing, unreadable: [at] } }),
        },
      }}
    >
      <OrganisationScreen {...NOTHING_ASKED} />
    </AppAround>,
  )
  return heard
}

test.each([
  { home: {}, heads: 'Draw how your organisation works' },
  { home: { name: 'Acme' }, heads: 'Where to begin' },
  { home: { name: 'Acme', hasBoard: true }, heads: 'Views' },
])('what an organisation holds decides that its home begins with “$heads”', async ({ home, heads }) => {
  await openHome(home)
  expect(await screen.findByRole('heading', { name: heads })).toBeTruthy()
})

test.each([
  { boardKind: 'layer7', of: 'a kind that is known' },
  { boardKind: 'hologram', of: 'a kind that only later versions know' },
])('a view of $of is opened from its row, and changed only where that is allowed', async ({ boardKind }) => {
  const heard = await openHome({ name: 'Acme', hasBoard: true, boardKind, readOnly: true })
  await userEvent.click(await screen.findByRole('button', { name: 'At a glance' }))
  expect(heard.places).toEqual([{ scope: '', page: 'board', id: 'main' }])
  await userEvent.click(screen.getByRole('button', { name: 'Menu of At a glance' }))
  const entries = within(screen.getByRole('menu')).getAllByRole('menuitem')
  expect(entries.map(({ textContent }) => textContent)).toEqual(['Open'])
})

test('the organisation leads back to where one was, as far as that is still there', async () => {
  const heard = await openHome({ name: 'Acme', hasBoard: true })
  const list = (await screen.findByRole('heading', { name: 'Continue' })).closest('section')!
  const [place, ...others] = within(list).getAllByRole('button')
  expect(others).toEqual([])
  await userEvent.click(place!)
  expect(heard.places).toEqual([{ scope: '', page: 'decisions', id: 'd1' }])
})

test('the views that the organisation lacks are made from its home, by whoever may write there', async () => {
  const heard = await openHome({ name: 'Acme', hasBoard: true })
  await userEvent.click(await screen.findByRole('button', { name: 'Capability sheet' }))
  expect(heard.places).toEqual([{ scope: '', page: 'make', id: 'sheet' }])
  cleanup()

  await openHome({ name: 'Acme', hasBoard: true, readOnly: true })
  expect(await screen.findByRole('button', { name: 'At a glance' })).toBeTruthy()
  expect(screen.queryByRole('button', { name: 'Capability sheet' })).toBeNull()
})

test('an empty scope offers its first steps, and leads to the nearest work', async () => {
  const heard = await openHome({ name: 'Acme', hasBoard: true, at: 'sales' })
  await userEvent.click(await screen.findByRole('button', { name: 'Acme' }))
  expect(heard.places).toEqual([{ scope: '', page: 'home' }])
  expect(screen.getByRole('button', { name: 'Record a decision' })).toBeTruthy()
})

test('a scope whose applications stand on no view is not called empty', async () => {
  const crm = { id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live' }
  const heard = await openHome({ name: 'Acme', at: 'sales', elements: [crm] })
  await userEvent.click(await screen.findByRole('button', { name: 'Applications' }))
  expect(heard.places).toEqual([{ scope: 'sales', page: 'register' }])
  expect(screen.queryByRole('button', { name: 'Record a decision' })).toBeNull()
})

test.each([
  { at: 'sales', says: 'What it holds shows as soon as it can be read.' },
  { at: 'Müller & Sons/shop', says: /“Müller & Sons” needs .* for example to “muller-sons”/ },
])('the home of a scope that did not read says so, and nothing of the organisation: $at', async (row) => {
  await openHome({ name: 'Acme', at: row.at, isUnread: true })
  expect(await screen.findByText(row.says)).toBeTruthy()
  expect(screen.getAllByRole('heading').map(({ textContent }) => textContent)).not.toContain('Acme')
})

test('nothing is called empty where a part of the scope did not read', async () => {
  await openHome({ name: 'Acme', hasBoard: true, unreadable: ['model.json'] })
  expect(await screen.findByText('All pages')).toBeTruthy()
  expect(screen.queryByText('empty')).toBeNull()
})

test('a home does not call a scope empty that did not read', async () => {
  const source = new Source(new MemoryStore(), { id: 'memory', by: 'me' })
  const repositories = repositoriesOver(source)
  const id = await ensureScope(repositories.scopes, 'sales', { name: 'Sales' })
  await source.write(async (tx) => tx.put('contents', id, { format: 4, model: 'torn' }))
  const findings = {
    initiatives: 0,
    localObservations: 0,
    platformTree: {},
    treeFindings: () => new Map(),
    register: () => [],
    technology: () => [],
  }
  const asked = { dialogs: { dialog: { kind: 'none' } }, views: {} } as OrganisationHome
  render(
    <AppAround
      options={{
        scopes: flattenScopes(summaryOf(await repositories.scopes.tree())),
        frame: { place: { scope: 'sales', page: 'home' } },
        props: { repositories },
        parts: { findings } as object,
      }}
    >
      <OrganisationScreen {...asked} />
    </AppAround>,
  )

  await screen.findByText('All pages')
  expect(screen.queryByText('Nothing is kept here yet')).toBeNull()
})
