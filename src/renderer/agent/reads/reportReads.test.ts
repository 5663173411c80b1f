import { expect, test } from 'vitest'

import { connectAgent } from '../../../../test/drivers/agentDriver.ts'
import { element, line } from '../../../../test/drivers/smallRecords.ts'

const platform = (id: string, more: object = {}) => element(id, { kind: 'platform', ...more })

/** The shop runs in the hall through a component; another scope runs and uses more there. */
const scopes = {
  sales: {
    elements: [
      platform('hall'),
      platform('rack', { parentId: 'hall' }),
      element('mail', { kind: 'platformService', lifecycleDates: { retired: '2027-01-01' } }),
      element('shop'),
      element('web', { kind: 'component', parentId: 'shop' }),
      element('crm'),
    ],
    relations: [
      line('hostedOn', 'web', 'rack'),
      line('hostedOn', 'crm', 'hall'),
      line('uses', 'crm', 'hall', { id: 'binds' }),
      line('flow', 'web', 'crm', { id: 'landing', refines: 'interface' }),
      line('flow', 'shop', 'crm', { id: 'interface', label: 'Orders' }),
      line('realises', 'hall', 'mail'),
      line('uses', 'web', 'mail'),
    ],
  },
  care: {
    elements: [element('desk'), element('old', { lifecycleDates: { retired: '2020-01-01' } })],
    relations: [
      line('uses', 'desk', 'mail', { validUntil: '2026-12-31' }),
      line('hostedOn', 'old', 'hall'),
      line('hostedOn', 'desk', 'hall'),
    ],
  },
  // What stands below the hall, and what that delivers, may be drawn in another scope alone.
  works: {
    elements: [
      platform('hall', { ref: 'sales' }),
      platform('cage', { parentId: 'hall' }),
      element('keys', { kind: 'platformService' }),
      element('gate'),
      element('till'),
    ],
    relations: [
      line('hostedOn', 'gate', 'cage'),
      line('realises', 'cage', 'keys'),
      line('uses', 'till', 'keys'),
    ],
  },
}

test('a platform report names what would be left standing, in every scope, without what is gone', async () => {
  const agent = await connectAgent({ scopes })
  expect(await agent.call('platform.report', { platformId: 'hall' })).toMatchObject({
    platform: { id: 'hall', platformArchetype: 'service' },
    children: [{ id: 'cage', scope: 'works' }, { id: 'rack' }],
    hosted: [
      { id: 'crm', known: true },
      { id: 'desk', scope: 'care' },
      { id: 'gate', scope: 'works', place: { id: 'cage' } },
      { id: 'web', application: { id: 'shop' }, place: { id: 'rack' } },
    ],
    users: [{ id: 'crm' }],
    standing: [
      { id: 'crm', how: 'runs' },
      { id: 'crm', how: 'binds' },
      { id: 'desk', how: 'runs' },
      { id: 'desk', how: 'through', via: { id: 'mail' } },
      { id: 'gate', how: 'runs' },
      { id: 'shop', how: 'through', via: { id: 'mail' } },
      { id: 'till', how: 'through', via: { id: 'keys' } },
      { id: 'web', how: 'container' },
    ],
    landings: [{ id: 'landing', on: { id: 'web' }, partOf: { id: 'interface', label: 'Orders' } }],
    counts: { hosted: 4, users: 1, landings: 1, applications: 5 },
  })
})

test('a service report names who would be stranded on the day the service goes', async () => {
  const agent = await connectAgent({ scopes })
  expect(await agent.call('service.report', { serviceId: 'mail' })).toMatchObject({
    service: { id: 'mail', shared: false, retiredOn: '2027-01-01' },
    realisedBy: [{ id: 'hall' }],
    consumers: [
      { id: 'desk', scope: 'care' },
      { id: 'shop', via: { id: 'web' } },
    ],
    comesWithHosting: [{ id: 'crm' }, { id: 'gate', scope: 'works' }],
    scopes: ['care'],
    stranded: ['shop'],
  })
})
