import { expect, test } from 'vitest'

import type { Finding } from '../checks/finding.ts'
import { registerFindings } from '../findings/registerFindings.ts'
import type { ModelAt } from '../repositories/readScopes.ts'
import { indexScopes } from '../treeIndex/treeIndex.ts'
import { registerRows } from './registerRows.ts'
import { registerSummary, registerWithin, technologySummary } from './registerSummary.ts'
import { technologyRows } from './technologyRows.ts'

const DAY = '2026-01-01'
const scope = (path: string, elements: readonly object[], relations: readonly object[] = []) =>
  ({ path, model: { elements, relations } }) as unknown as ModelAt
const element = (kind: string) => (id: string, more: object) => ({
  id,
  kind,
  name: id,
  lifecycle: 'live',
  ...more,
})
const platform = element('platform')
const application = element('application')
const service = element('platformService')
const line = (type: string, sourceId: string, targetId: string, more: object = {}) => ({
  id: `${sourceId} ${targetId}`,
  type,
  sourceId,
  targetId,
  ...more,
})

test('a platform counts what runs below it and delivers what the one above delivers, in a circle too', () => {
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
  const rows = new Map(technologyRows(index, [], DAY).map((row) => [row.id, row]))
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
  expect(registerRows(index, findings, DAY)).toEqual([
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
  const rows = registerRows(index, findings, DAY)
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
  expect(technologySummary(technologyRows(index, findings, DAY))).toEqual({
    services: 2,
    platforms: 1,
    shared: 1,
    offeredNotShared: 1,
    unrealised: 2,
    definedTwice: 0,
    stale: 1,
  })
})

test('an application that went by its dates is retired in the register, and what has ended is used by nobody', () => {
  const elements = [
    application('crm', { lifecycleDates: { retired: '2020-07-01' } }),
    application('shop', {}),
    service('mail', {}),
    platform('hall', { lifecycleDates: { retired: '2020-07-01' } }),
  ]
  const relations = [
    line('uses', 'crm', 'mail'),
    line('uses', 'shop', 'mail', { validUntil: '2020-06-30' }),
    line('realises', 'hall', 'mail'),
  ]
  const index = indexScopes([{ path: 'it', model: { elements, relations } } as unknown as ModelAt])
  expect(registerRows(index, [], DAY).map(({ id, lifecycle }) => [id, lifecycle])).toEqual([
    ['crm', 'retired'],
    ['shop', undefined],
  ])
  const mail = technologyRows(index, [], DAY).find(({ id }) => id === 'mail')
  expect(mail).toMatchObject({ consumers: { applications: 0 }, realisedBy: [] })
  expect(registerFindings(index, DAY).map(({ id }) => id)).toEqual(['mail'])
})
