import { expect, test } from 'vitest'

import type { Finding } from '../checks/finding.ts'
import type { ModelAt } from '../repositories/readScopes.ts'
import { indexScopes } from '../treeIndex/treeIndex.ts'
import { registerRows } from './registerRows.ts'
import { registerSummary, registerWithin, technologySummary } from './registerSummary.ts'
import { technologyRows } from './technologyRows.ts'

const scope = (path: string, elements: readonly object[], relations: readonly object[] = []) =>
  ({ path, model: { elements, relations } }) as unknown as ModelAt
const element = (kind: string) => (id: string, more: object) => ({
  id,
  kind,
  name: id,
  lifecycle: 'live',
  ...more,
})
const [platform, application] = [element('platform'), element('application')]
const line = (type: string, sourceId: string, targetId: string) => ({
  id: `${sourceId} ${targetId}`,
  type,
  sourceId,
  targetId,
})

test('a platform counts what runs below it and delivers what the one above delivers, in a circle too', () => {
  const service = element('platformService')
  const index = indexScopes([
    scope(
      'it',
      [
        platform('a', { parentId: 'b' }),
        platform('b', { parentId: 'a', outside: true }),
        platform('c', { parentId: 'shop' }),
        service('dns', { shared: true }),
        service('mail', {}),
        application('shop', {}),
        element('component')('cart', { parentId: 'shop' }),
      ],
      [
        line('hostedOn', 'shop', 'a'),
        line('hostedOn', 'shop', 'b'),
        line('hostedOn', 'cart', 'b'),
        line('realises', 'a', 'dns'),
        line('realises', 'a', 'mail'),
        line('assigned', 'ops', 'dns'),
        line('uses', 'cart', 'dns'),
      ],
    ),
    scope('sales', [], [line('uses', 'shop', 'dns')]),
  ])
  const rows = new Map(technologyRows(index).map((row) => [row.id, row]))
  const dns = { id: 'dns', name: 'dns' }
  expect([...rows.keys()]).toEqual(['a', 'b', 'c', 'dns', 'mail'])
  expect(rows.get('a')).toMatchObject({ hosts: 2, service: dns, partOf: { id: 'b' } })
  expect(rows.get('b')).toMatchObject({ hosts: 2, service: dns, realises: [], outside: true })
  expect(rows.get('c')).toMatchObject({ hosts: 0, partOf: { id: 'shop' }, platformArchetype: 'service' })
  expect(rows.get('c')).not.toHaveProperty('service')
  expect(rows.get('dns')).toMatchObject({
    consumers: { applications: 1, scopes: 2 },
    maintainers: [{ id: 'ops', name: 'ops' }],
    realisedBy: [{ id: 'a' }],
    shared: true,
  })
})

test('an application says where it runs by name, who owns it, and one finding of each check', () => {
  const same = { name: 'Cloud' }
  const finding = (key: Finding['key'], at: string) => ({ key, scope: at, id: 'shop', name: 'shop' })
  const index = indexScopes([
    scope(
      'it',
      [
        platform('east', same),
        platform('west', same),
        application('shop', { partyId: 'ops', vendor: 'Acme' }),
        element('actor')('ops', { unitTypeId: 'team', name: 'Operations' }),
      ],
      [line('hostedOn', 'shop', 'east'), line('hostedOn', 'shop', 'west'), line('uses', 'shop', 'far')],
    ),
  ])
  const findings = [
    finding('check.conflict', 'it'),
    finding('check.conflict', 'b'),
    finding('check.drift', 'b'),
  ]
  expect(registerRows(index, findings)).toEqual([
    {
      id: 'shop',
      name: 'shop',
      master: 'it',
      party: 'Operations',
      owner: { kind: 'unit', unitId: 'ops' },
      ownerUnit: 'Operations',
      vendor: 'Acme',
      drawnIn: [],
      hostedOn: ['Cloud'],
      uses: ['far'],
      findings: [findings[0], findings[2]],
    },
  ])
})

test('a home counts what is kept in it and below, once however often something is found about it', () => {
  const index = indexScopes([
    scope('', [application('mail', { outside: true, owner: 'Hoster' })]),
    scope('it', [
      application('shop', { partyId: 'ops' }),
      element('platformService')('dns', { shared: true }),
      element('platformService')('disk', {}),
      platform('hall', {}),
    ]),
    scope('it/web', [application('cart', { outside: true }), application('gone', { ref: 'lost' })]),
    scope('items', [application('till', {})]),
  ])
  const about = (key: Finding['key'], id: string) => ({ key, scope: 'it', id, name: id })
  const findings = [
    about('check.conflict', 'shop'),
    about('check.conflict', 'shop'),
    about('check.drift', 'hall'),
    about('check.offeredNotShared', 'disk'),
  ]
  const rows = registerRows(index, findings)
  expect(registerSummary(rows)).toEqual({
    applications: 5,
    keptInADomain: 3,
    owned: 2,
    ownerNamed: 1,
    unowned: 3,
    outside: 2,
    definedTwice: 1,
    unattributed: 2,
    stale: 0,
  })
  expect(registerWithin(rows, 'it').map(({ id }) => id)).toEqual(['cart', 'gone', 'shop'])
  expect(technologySummary(technologyRows(index, findings))).toEqual({
    services: 2,
    platforms: 1,
    shared: 1,
    offeredNotShared: 1,
    unrealised: 2,
    definedTwice: 0,
    stale: 1,
  })
})
