import { expect, test } from 'vitest'

import { element, landscape } from '../../../../test/drivers/openBoard.ts'
import type { StoredDiagram } from '../kinds/diagram.ts'
import type { Element } from '../kinds/element.ts'
import type { Relation, RelationType } from '../kinds/relation.ts'
import { asDefined } from '../treeIndex/asDefined.ts'
import { indexScopes } from '../treeIndex/treeIndex.ts'
import { withLinesOfCopies } from '../treeIndex/withLinesOfCopies.ts'
import { overlayBands } from './colourBands.ts'
import { deploymentBoxes } from './deploymentBoxes.ts'
import { consumersOf, describeLeverage, leverageOf, narrowRealisers, usedBy } from './leverage.ts'
import { derivedPlatformAspect } from './platformAspect.ts'

const row = (type: RelationType, sourceId: string, targetId: string, more: Partial<Relation> = {}) => ({
  id: `${sourceId} ${type} ${targetId}`,
  type,
  sourceId,
  targetId,
  ...more,
})

/** The shop runs in the hall through a container; a provider outside delivers the same mail service. */
const model = {
  elements: [
    element('shop', 'application', { category: ' Sales ', owner: 'Ada' }),
    element('web', 'component', { parentId: 'shop' }),
    element('crm', 'application', { category: 'Care', owner: { person: 'p1' } }),
    element('bare', 'application', { aspects: { security: { status: 'atRisk' } } }),
    element('cluster', 'platform', { parentId: 'hall', lifecycleDates: { retiring: '2026-01-01' } }),
    element('hall', 'platform', { platformArchetype: 'place' }),
    element('provider', 'platform', { outside: true }),
    element('mail', 'platformService'),
    element('logs', 'platformService'),
  ],
  relations: [
    row('hostedOn', 'web', 'cluster'),
    row('hostedOn', 'crm', 'provider'),
    row('uses', 'web', 'mail'),
    row('uses', 'shop', 'provider'),
    row('realises', 'provider', 'mail'),
    row('realises', 'hall', 'mail'),
    row('realises', 'hall', 'logs'),
    row('uses', 'crm', 'gone'),
  ],
}

test('an application stands on what it uses, on what comes with its platforms, and on what it binds', () => {
  expect(leverageOf(model, 'shop')).toEqual({
    services: [
      { id: 'mail', platformIds: ['hall'] },
      { id: 'logs', platformIds: ['hall'], implied: true },
    ],
    platformIds: ['provider'],
  })
  const elsewhere = [row('uses', 'crm', 'mail')]
  expect(leverageOf(model, 'crm', { elsewhere }).services).toEqual([
    { id: 'mail', platformIds: ['provider'] },
  ])
  expect(consumersOf(model, 'mail', { elsewhere })).toEqual(['shop', 'crm'])
  expect(usedBy(model, 'shop')).toEqual(['mail', 'provider'])
  expect(describeLeverage(leverageOf(model, 'shop'), (id) => (id === 'mail' ? 'Mail' : undefined))).toEqual({
    services: [
      { id: 'mail', name: 'Mail', platforms: [{ id: 'hall', name: 'hall' }] },
      { id: 'logs', name: 'logs', platforms: [{ id: 'hall', name: 'hall' }], implied: true },
    ],
    platforms: [{ id: 'provider', name: 'provider' }],
  })
})

test.each([
  { realisers: ['far'], hosts: ['near'], kept: ['far'] },
  { realisers: ['far', 'near'], hosts: ['near'], kept: ['near'] },
  { realisers: ['far', 'near'], hosts: ['third'], kept: ['far', 'near'] },
  { realisers: ['far', 'near'], hosts: [], kept: ['far', 'near'] },
])('of the platforms $realisers those under $hosts are $kept', ({ realisers, hosts, kept }) => {
  expect(narrowRealisers(realisers, hosts, (id) => [id])).toEqual(kept)
})

test.each([
  { id: 'shop', aspect: { status: 'managed', note: 'cluster', derived: true } },
  { id: 'crm', aspect: { status: 'partial', note: 'provider', derived: true } },
  { id: 'bare', aspect: { status: 'none', note: '', derived: true } },
  { id: 'mail', aspect: undefined },
])('the platform aspect of $id is worked out from what it runs on', ({ id, aspect }) => {
  const asked = model.elements.find((each) => each.id === id)!
  expect(derivedPlatformAspect(asked, model)).toEqual(aspect)
  const said = { ...asked, aspects: { platform: { status: 'atRisk' } } } as const
  expect(derivedPlatformAspect(said, model)).toBeUndefined()
})

test('a hosting that has ended says nothing of later days', () => {
  const desk = element('desk', 'application')
  const relations = [{ ...row('hostedOn', 'desk', 'cluster'), validUntil: '2026-01-01' }]
  const statusOn = (day: string) => derivedPlatformAspect(desk, { ...model, relations }, day)?.status
  expect([statusOn('2026-01-01'), statusOn('2026-01-02')]).toEqual(['managed', 'none'])
})

test('that a copy runs on nothing here says nothing of it', () => {
  const copy = element('desk', 'application', { ref: 'it' })
  expect(derivedPlatformAspect(copy, model)).toBeUndefined()
  const relations = [row('hostedOn', 'desk', 'cluster')]
  expect(derivedPlatformAspect(copy, { ...model, relations })).toMatchObject({ status: 'managed' })
})

test.each([
  { colourBy: 'owner', bands: { 'value:Ada': ['shop'], 'value:Bob': ['crm'], unset: ['bare'] } },
  { colourBy: 'category', bands: { 'value:Care': ['crm'], 'value:Sales': ['shop'], unset: ['bare'] } },
  { colourBy: 'lifecycle', bands: { live: ['shop', 'crm', 'bare'] } },
  { colourBy: 'platform', bands: { hall: ['shop'], provider: ['crm'], none: ['bare'] } },
  { colourBy: 'technologyLifecycle', bands: { retiring: ['shop'], live: ['crm'], none: ['bare'] } },
  { colourBy: 'aspect:platform', bands: { managed: ['shop'], partial: ['crm'], none: ['bare'] } },
  { colourBy: 'aspect:security', bands: { atRisk: ['bare'], unset: ['shop', 'crm'] } },
  { colourBy: 'one:hall', bands: { hall: ['shop'], none: ['crm', 'bare'] } },
  { colourBy: 'one:mail', bands: { mail: ['shop', 'crm'], none: ['bare'] } },
  { colourBy: 'weather', bands: {} },
])('a board coloured by $colourBy', ({ colourBy, bands }) => {
  const gone = element('gone', 'application', { lifecycleDates: { retired: '2026-01-31' } })
  const elements = [...model.elements, gone]
  const board = landscape('board', { members: elements.map(({ id }) => ({ id })) })
  const ownerOf = ({ owner }: Element) => (owner === undefined ? owner : owner === 'Ada' ? 'Ada' : 'Bob')
  const told = overlayBands({ ...model, elements }, board, colourBy, { day: '2026-02-01', ownerOf })
  expect(told.map(({ key, memberIds }) => [key, memberIds])).toEqual(Object.entries(bands))
  expect(told.map(({ slot }) => slot)).toEqual([...told.keys()])
  expect(overlayBands(model, { ...board, kind: 'map' }, colourBy)).toEqual([])
})

test('a copy is coloured by what its own scope says of it, and of what it runs on', () => {
  const defined = {
    elements: [
      element('desk', 'application', { lifecycle: 'planned' }),
      element('form', 'component', { parentId: 'desk' }),
      element('rack', 'platform', { lifecycle: 'retiring' }),
      element('cloud', 'platform'),
    ],
    relations: [row('hostedOn', 'form', 'cloud')],
  }
  const here = {
    elements: [
      element('own', 'application'),
      element('desk', 'application', { ref: 'it' }),
      element('rack', 'platform', { ref: 'it' }),
    ],
    relations: [row('hostedOn', 'own', 'rack')],
  }
  const index = indexScopes([
    { path: 'it', model: defined },
    { path: 'sales', model: here },
  ])
  const board = landscape('board', { members: [{ id: 'own' }, { id: 'desk' }] })
  const bands = (colourBy: string) =>
    overlayBands(here, board, colourBy, {
      asDefined: (each) => asDefined(index, each),
      withLinesOfCopies: (model) => withLinesOfCopies(index, 'sales', model),
    }).map(({ key, memberIds }) => [key, ...memberIds])
  expect(bands('lifecycle')).toEqual([
    ['planned', 'desk'],
    ['live', 'own'],
  ])
  expect(bands('technologyLifecycle')).toEqual([
    ['retiring', 'own'],
    ['live', 'desk'],
  ])
  expect(bands('platform')).toEqual([
    ['cloud', 'desk'],
    ['rack', 'own'],
  ])
})

test('a container stands in every place around its platform, the outermost first', () => {
  const place = { platformArchetype: 'place' } as const
  const places = {
    elements: [
      element('web', 'component', { parentId: 'shop' }),
      element('store', 'component', { parentId: 'shop' }),
      element('country', 'platform', place),
      element('hall', 'platform', { ...place, parentId: 'country' }),
      element('cluster', 'platform', { parentId: 'hall' }),
    ],
    relations: [row('hostedOn', 'web', 'cluster'), row('hostedOn', 'store', 'country')],
  }
  const board = { kind: 'container', applicationElementId: 'shop' } as StoredDiagram
  expect(deploymentBoxes(places, board, ['web', 'store'])).toEqual([
    { id: 'country', name: 'country', depth: 0, memberIds: ['web', 'store'] },
    { id: 'hall', name: 'hall', depth: 1, memberIds: ['web'] },
  ])
})
