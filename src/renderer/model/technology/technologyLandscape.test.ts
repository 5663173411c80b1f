import { expect, test } from 'vitest'

import { element } from '#test/drivers/openBoard.ts'

import type { Relation, RelationType } from '../kinds/relation.ts'
import { indexedModel } from '../repositories/indexedModel.ts'
import type { ModelAt } from '../repositories/readScopes.ts'
import { technologyElsewhere } from '../treeIndex/technologyElsewhere.ts'
import { indexScopes } from '../treeIndex/treeIndex.ts'
import type { ElsewhereDescription, LandscapeOptions } from './landscape.ts'
import { landscapeColours } from './landscapeColours.ts'
import { landscapeEdges, touchedBy } from './landscapeEdges.ts'
import { applicationList, platformList, regroupedBy } from './landscapeLists.ts'
import { technologyLandscape } from './technologyLandscape.ts'

const row = (sourceId: string, type: RelationType, targetId: string): Relation => ({
  id: `${sourceId} ${type} ${targetId}`,
  type,
  sourceId,
  targetId,
})

/** The shop runs on a cluster in the hall, which delivers mail and logs; a provider delivers mail as well. */
const model = {
  elements: [
    element('shop', 'application', { category: 'Sales', owner: 'Ada' }),
    element('web', 'component', { parentId: 'shop' }),
    element('crm', 'application', { partyId: 'team', lifecycleDates: { retired: '2030-01-01' } }),
    element('mail', 'platformService', { description: 'Sends mail.\nAnd more.' }),
    element('logs', 'platformService', { parentId: 'mail' }),
    element('cluster', 'platform', { parentId: 'hall' }),
    element('hall', 'platform', { lifecycle: 'retiring' }),
    element('provider', 'platform', { outside: true }),
    element('chicken', 'platform', { parentId: 'egg' }),
    element('egg', 'platform', { parentId: 'chicken' }),
  ],
  relations: [
    row('web', 'hostedOn', 'cluster'),
    row('shop', 'uses', 'mail'),
    row('crm', 'uses', 'mail'),
    row('crm', 'uses', 'provider'),
    row('crm', 'hostedOn', 'provider'),
    row('hall', 'realises', 'mail'),
    row('hall', 'realises', 'logs'),
    row('provider', 'realises', 'mail'),
    row('shop', 'uses', 'gone'),
  ],
}
const NAMES: Readonly<Record<string, ElsewhereDescription>> = {
  billing: { name: 'Billing', where: 'Finance', lifecycle: 'planned' },
  ledger: { kind: 'component', parentId: 'billing' },
}
const options: LandscapeOptions = {
  elsewhere: [row('ledger', 'uses', 'logs')],
  sharedElsewhere: [{ id: 'keys', name: 'Keys', where: 'Security', realisedBy: ['hall'] }],
  describe: (id) => NAMES[id],
  unitName: () => 'Sales team',
}
const landscape = technologyLandscape(model, { id: 'tl', name: 'Technology' }, options)
const view = { services: true, foldHosting: false, folded: new Set<string>() }
const drawn = (more: Partial<typeof view> = {}) =>
  landscapeEdges(landscape, { ...view, ...more }).map(({ from, kind, to, implied }) =>
    [from, implied ? 'is given' : kind, to].join(' '),
  )

test('a landscape gathers applications here and elsewhere over the services and platforms they stand on', () => {
  expect(landscape.counts).toEqual({ applications: 3, services: 2, shared: 1, platforms: 5 })
  expect(landscape.groups.map(({ key, applications }) => [key, applications.map(({ id }) => id)])).toEqual([
    ['', ['crm', 'shop']],
    ['Finance', ['billing']],
  ])
  expect(applicationList(landscape).find(({ id }) => id === 'shop')).toEqual({
    id: 'shop',
    name: 'shop',
    known: true,
    uses: ['mail'],
    implied: ['logs', 'keys'],
    binds: [],
    hostedOn: ['cluster'],
    saysUses: ['mail'],
    lifecycle: 'live',
    category: 'Sales',
    owner: 'Ada',
  })
  expect(applicationList(landscape).at(-1)).toMatchObject({ name: 'Billing', uses: ['logs'], saysUses: [] })
  expect(landscape.services).toMatchObject([
    { id: 'mail', summary: 'Sends mail.', consumers: 2, children: [{ id: 'logs', consumers: 2 }] },
    { id: 'keys', where: 'Security', shared: true, consumers: 1, realisedBy: ['hall'] },
  ])
})

test('platforms stand in trees with all that stands on them, also those that lie in a circle', () => {
  const rows = platformList(landscape)
  expect(rows.map(({ node, depth }) => `${depth} ${node.id}`)).toEqual([
    '0 hall',
    '1 cluster',
    '0 provider',
    '0 chicken',
    '1 egg',
  ])
  expect(rows[0]?.node).toMatchObject({
    applications: 2,
    standing: [
      { applicationId: 'billing', how: 'through', on: 'hall', via: 'logs' },
      { applicationId: 'shop', how: 'through', on: 'hall', via: 'mail' },
      { applicationId: 'shop', how: 'runs', on: 'cluster' },
    ],
  })
})

test('on a day, what is gone by then has left with its lines', () => {
  const later = technologyLandscape(model, { id: 'tl', name: '' }, { ...options, day: '2030-01-01' })
  expect(applicationList(later).map(({ id }) => id)).toEqual(['shop', 'billing'])
  expect(later.services[0]?.consumers).toBe(1)
})

test('what another scope keeps stands as that scope says, and leaves with it', () => {
  const kept = {
    hall: { lifecycle: 'retiring' },
    keys: { lifecycleDates: { retiring: '2029-01-01', retired: '2030-01-01' }, retired: '2030-01-01' },
  } as const satisfies Record<string, ElsewhereDescription>
  const drawnOn = (day: string) =>
    technologyLandscape(
      { elements: [element('hall', 'platform', { ref: 'it' })], relations: [] },
      { id: '', name: '' },
      { ...options, elsewhere: [], describe: (id) => kept[id as keyof typeof kept], day },
    )
  const { platforms, services } = drawnOn('2029-06-01')
  expect([...platforms, ...services].map(({ id, lifecycle }) => `${id} ${lifecycle}`)).toEqual([
    'hall retiring',
    'keys retiring',
  ])
  expect(drawnOn('2030-01-01').services).toEqual([])
})

test('lines run to services, or past them to the platforms behind', () => {
  expect(drawn()).toEqual([
    'application:crm uses service:mail',
    'application:crm binds platform:provider',
    'application:crm hostedOn platform:provider',
    'application:shop uses service:mail',
    'application:shop is given service:logs',
    'application:shop is given service:keys',
    'application:shop hostedOn platform:cluster',
    'application:billing uses service:logs',
    'service:mail realises platform:hall',
    'service:logs realises platform:hall',
    'service:keys realises platform:hall',
    'service:mail realises platform:provider',
  ])
  expect(drawn({ services: false, foldHosting: true })).toEqual([
    'application:crm leverages platform:provider',
    'application:crm binds platform:provider',
    'application:shop leverages platform:hall',
    'application:shop hostedOn platform:cluster',
    'application:billing leverages platform:hall',
  ])
  expect(landscapeEdges(landscape, { ...view, folded: new Set(['']) })[0]).toEqual({
    from: 'group:',
    to: 'service:mail',
    kind: 'uses',
    count: 2,
  })
})

test.each([
  { key: 'service:logs', touched: ['application:billing', 'application:shop', 'platform:hall'] },
  { key: 'application:billing', touched: ['platform:hall', 'service:logs'] },
  { key: 'platform:provider', touched: ['application:crm', 'application:shop', 'service:mail'] },
])('$key lights up what it stands with', ({ key, touched }) => {
  expect([...touchedBy(landscape, key, view)].toSorted()).toEqual([key, ...touched].toSorted())
})

test('cards are coloured by the worst technology under them, or by what is said of them', () => {
  const colours = (question: 'category' | 'owner' | 'technologyLifecycle') =>
    Object.fromEntries(landscapeColours(landscape, question, (owner) => `by ${owner as string}`))
  expect(colours('technologyLifecycle')).toMatchObject({
    'application:shop': 'retiring',
    'platform:cluster': 'retiring',
    'platform:provider': 'live',
    'service:keys': 'retiring',
  })
  expect(colours('category')).toEqual({ 'application:shop': 'Sales' })
  expect(colours('owner')).toEqual({ 'application:crm': 'by Sales team', 'application:shop': 'by Ada' })
  expect(regroupedBy(landscape, 'category').groups.map(({ key }) => key)).toEqual(['Sales', ''])
})

const uses = (id: string) => ({ id: `${id}-mail`, type: 'uses' as const, sourceId: id, targetId: 'mail' })

test('the applications of each other scope stand in a group of their own, also where two have one name', () => {
  const mail = element('mail', 'platformService')
  const elements = [mail, element('crm', 'application')]
  const own = { name: 'Sales', elements, relations: [], diagrams: [] }
  const keeping = (id: string, name = 'IT') => ({
    name,
    elements: [element(id, 'application'), { ...mail, ref: 'sales' }],
    relations: [uses(id)],
    diagrams: [],
  })
  const models = {
    '': keeping('erp', 'Acme'),
    sales: own,
    'sales/it': keeping('alpha'),
    'ops/it': keeping('beta'),
  }
  const index = indexScopes(
    Object.entries(models).map(([path, model]) => ({ path, model }) as unknown as ModelAt),
  )
  const nameOf = (path: string) => models[path as keyof typeof models].name
  const { groups } = technologyLandscape(
    own,
    { id: '', name: '' },
    {
      ...technologyElsewhere({ index, scope: 'sales', elements, nameOf }),
    },
  )
  expect(groups.map(({ label, applications }) => [label, applications.map(({ id }) => id)])).toEqual([
    [undefined, ['crm']],
    ['Acme', ['erp']],
    ['IT', ['beta']],
    ['IT', ['alpha']],
  ])
})

test('units of one name that own applications have a colour each', () => {
  const elements = ['North', 'South'].flatMap((site) => [
    element(site, 'actor', { name: site, unitTypeId: 'team' }),
    element(`ward-${site}`, 'actor', { name: 'Ward', unitTypeId: 'team', parentId: site }),
    element(`app-${site}`, 'application', { partyId: `ward-${site}` }),
  ])
  const own = { name: 'Sales', elements, relations: [], diagrams: [] }
  const index = indexScopes([{ path: 'sales', model: indexedModel(own) }])
  const elsewhere = technologyElsewhere({ index, scope: 'sales', elements, nameOf: (path) => path })
  const drawn = technologyLandscape(own, { id: '', name: '' }, elsewhere)
  expect([...landscapeColours(drawn, 'owner', String).values()]).toEqual(['Ward (North)', 'Ward (South)'])
})
