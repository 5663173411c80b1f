import { expect, test } from 'vitest'

import { organisationOf } from '../../../../test/drivers/organisationOf.ts'
import type { Relation } from '../kinds/relation.ts'
import { conwayApplication, ownsOf } from './conwayApplications.ts'
import { conwayMap } from './conwayMap.ts'
import type { ConwayInput } from './conwayOwners.ts'

const DAY = '2025-06-01'

const { units, unitTypes } = organisationOf({
  unitTypes: { division: { order: 1 }, team: { limit: 1 } },
  units: {
    it: { unitTypeId: 'division' },
    web: { parentId: 'it' },
    data: { parentId: 'it' },
    sales: { unitTypeId: 'division', order: 1 },
    desk: { parentId: 'sales' },
    gone: { lifecycleDates: { retired: DAY } },
  },
})
const application = (id: string, partyId?: string, more: object = {}) =>
  conwayApplication({ id, name: id, lifecycle: 'live', ...(partyId && { partyId }), ...more })
const applications = [
  application('shop', 'web'),
  application('site', 'web'),
  application('lake', 'data'),
  application('crm', 'desk'),
  application('old', 'gone', { owner: 'Eva' }),
  application('stray', undefined, { owner: 'Eva' }),
  application('soon', 'desk', { lifecycle: 'planned' }),
]
const between = (type: Relation['type'], source: string, target: string, more: object = {}): Relation => ({
  id: `${source}-${target}`,
  type,
  sourceId: source,
  targetId: target,
  ...more,
})
const input: ConwayInput = {
  units,
  unitTypes,
  applications,
  flows: [
    between('flow', 'shop', 'site'),
    between('flow', 'shop', 'lake'),
    between('flow', 'crm', 'lake'),
    between('flow', 'crm', 'shop'),
    between('flow', 'stray', 'crm'),
    between('flow', 'soon', 'crm'),
    between('flow', 'crm', 'crm'),
    between('flow', 'lake', 'crm', { validUntil: '2025-05-31' }),
  ],
  interactions: [
    between('interacts', 'sales', 'data'),
    between('interacts', 'desk', 'data'),
    between('interacts', 'sales', 'it', { validFrom: '2025-06-02' }),
    between('interacts', 'it', 'sales', { id: 'idle', sourceId: 'web', targetId: 'it' }),
    between('interacts', 'gone', 'web'),
  ],
}

test('interfaces are held against the interactions of the units that own the applications', () => {
  const { groups, lines, pairs, findings } = conwayMap(input, DAY)
  expect(groups.map((group) => [group.unitId, ...group.applications.map(({ id }) => id)])).toEqual([
    ['desk', 'crm'],
    ['data', 'lake'],
    ['web', 'shop', 'site'],
    [undefined, 'old', 'stray'],
  ])
  expect(lines.map(({ flow, status, interaction }) => [flow.id, status, interaction?.id])).toEqual([
    ['shop-site', 'inside', undefined],
    ['shop-lake', 'declared', 'idle'],
    ['crm-lake', 'declared', 'sales-data'],
    ['crm-shop', 'undeclared', undefined],
    ['stray-crm', 'unowned', undefined],
  ])
  expect(
    pairs.map((pair) => [pair.a, pair.b, pair.state, pair.interfaces, pair.interactions.length]),
  ).toEqual([
    ['desk', 'data', 'declared', 1, 2],
    ['desk', 'web', 'undeclared', 1, 0],
    ['desk', undefined, 'unowned', 1, 0],
    ['data', 'web', 'declared', 1, 1],
  ])
  expect(findings).toEqual([
    { kind: 'undeclared', flow: input.flows[3], from: 'desk', to: 'web' },
    { kind: 'unowned', applicationId: 'old' },
    { kind: 'ownerNamed', applicationId: 'stray' },
    { kind: 'overLimit', unitId: 'web', owns: 2, limit: 1 },
  ])
})

test('owners can be gathered under the units of a type, and an interaction that nobody needs is found', () => {
  const idle = { ...input, flows: input.flows.slice(0, 2), owns: ownsOf([]) }
  const { groups, lines, pairs, findings } = conwayMap(idle, DAY, { groupBy: 'division' })
  expect(groups.map(({ unitId }) => unitId)).toEqual(['sales', 'it', undefined])
  expect(lines.map(({ status }) => status)).toEqual(['inside', 'inside'])
  expect(pairs).toMatchObject([{ a: 'sales', b: 'it', state: 'unused', interfaces: 0 }])
  expect(findings.flatMap((finding) => (finding.kind === 'unused' ? finding.interaction.id : []))).toEqual([
    'sales-data',
    'desk-data',
  ])
})

test('a unit owns what is in use on the day', () => {
  const owns = ownsOf(applications)
  expect([owns('desk'), owns('desk', DAY), owns('nobody')]).toEqual([2, 1, 0])
})
