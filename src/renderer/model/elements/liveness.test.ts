import { expect, test } from 'vitest'

import { element, flow } from '../../../../test/drivers/openBoard.ts'
import { livenessOf } from './liveness.ts'

const model = {
  elements: [
    element('shop', 'application', { lifecycleDates: { retired: '2026-06-01' } }),
    element('web', 'component', { parentId: 'shop' }),
    element('crm', 'application'),
    element('copy', 'application', { ref: 'sales', lifecycleDates: { retired: '2020-01-01' } }),
  ],
  relations: [
    flow('interface', 'shop', 'crm', { validFrom: '2026-01-01', validUntil: '2026-07-01' }),
    flow('landing', 'web', 'crm', { refines: 'interface' }),
    flow('dated', 'crm', 'web', { refines: 'interface', validFrom: '2026-02-01' }),
    flow('lost', 'crm', 'copy', { refines: 'nowhere', validUntil: '2026-12-31' }),
    flow('short', 'crm', 'shop', { validUntil: '2026-05-31' }),
  ],
}
const liveness = livenessOf(model, { retiredOf: (id) => (id === 'copy' ? '2026-10-01' : undefined) })
const line = (id: string) => model.relations.find((relation) => relation.id === id)!

test.each([
  { id: 'interface', window: 'interface', there: ['2026-01-01', '2026-05-31'], outlived: 'shop' },
  { id: 'landing', window: 'interface', there: ['2026-01-01', '2026-05-31'], outlived: 'web' },
  { id: 'dated', window: 'dated', there: ['2026-02-01', '2026-05-31'], outlived: undefined },
  { id: 'lost', window: 'lost', there: ['2020-01-01', '2026-09-30'], outlived: 'copy' },
  { id: 'short', window: 'short', there: ['2020-01-01', '2026-05-31'], outlived: undefined },
])('the line "$id" is there while its days and its ends hold', ({ id, window, there, outlived }) => {
  const days = [
    '2020-01-01',
    '2026-01-01',
    '2026-02-01',
    '2026-05-31',
    '2026-06-01',
    '2026-09-30',
    '2026-10-01',
  ]
  const held = days.filter((day) => liveness.thereOn(line(id), day))
  expect([held[0], held.at(-1)]).toEqual(there)
  expect(liveness.windowOf(line(id)).id).toBe(window)
  expect(liveness.outlivedEnd(line(id))).toBe(outlived)
})
