import { expect, test } from 'vitest'

import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import { unitTypeLanes } from '#renderer/model/organisation/unitTypeLanes.ts'
import { organisationOf } from '#test/drivers/organisationOf.ts'

import { itemOf, operatingModelIn } from '../operatingModel.ts'
import { type Box, laneLines, railBand, shapes } from './laneLines.ts'
import { pickLooks } from './pickLooks.ts'
import { roleLineEnd, roleLinePath } from './roleLinePath.ts'
import { roleLines } from './roleLines.ts'

const modelOf = (said: Parameters<typeof organisationOf>[0]) => operatingModelIn(organisationOf(said))
const lanes = (unitTypes: Readonly<Record<string, Partial<UnitType>>>) =>
  unitTypeLanes(modelOf({ unitTypes }).unitTypes)

const box = (left: number, top: number): Box => ({ left, top, right: left + 100, bottom: top + 20 })

test('a line passes over the lanes between on a rail, and one that closes a loop goes back', () => {
  const structure = lanes({
    a: { top: true },
    b: { within: ['a'] },
    c: { top: true, within: ['b', 'c'] },
    d: { within: ['c', 'e'] },
    e: { within: ['d'] },
    lost: { within: [] },
  })
  const drawn = shapes(structure)
  expect(drawn.map(({ edge, shape, rail }) => [edge.sitsIn ?? '', edge.type, shape, rail].join(' '))).toEqual(
    [' a next ', 'a b next ', ' c rail 0', 'b c next ', 'c c loop ', 'c d next ', 'e d loop 1', 'd e next '],
  )
  expect([railBand(drawn), railBand([])]).toEqual([20, 12])

  const places = new Map([
    [undefined, box(0, 40)],
    ['a', box(200, 40)],
    ['c', box(600, 40)],
  ])
  expect(laneLines(drawn, (id) => places.get(id)).map(({ key, d }) => `${key} ${d}`)).toEqual([
    '>a M100,56C150,56 150,56 200,56',
    '>c M100,56Q118,56 118,48V12Q118,4 136,4H564Q582,4 582,12V48Q582,56 600,56',
    'c>c M700,50C722,40 722,72 700,62',
  ])
})

test.each([
  { what: 'one above the other in a card', from: box(0, 50), to: box(0, 0), within: true, end: [100, 10] },
  { what: 'side by side in a card', from: box(0, 0), to: box(200, 0), within: true, end: [250, 20] },
  { what: 'to the right', from: box(0, 0), to: box(200, 40), within: false, end: [200, 50] },
  { what: 'to the left', from: box(200, 0), to: box(0, 40), within: false, end: [100, 50] },
])('the line between roles $what ends where its dot is', ({ from, to, within, end: [x, y] }) => {
  expect(roleLineEnd(from, to, within)).toEqual({ x, y })
  expect(roleLinePath(from, to, within)).toMatch(new RegExp(` ${x},${y}$`))
})

const model = modelOf({
  unitTypes: {
    company: { top: true, slots: [{ role: 'boss', min: 1 }] },
    team: {
      within: ['company'],
      slots: [
        { role: 'lead', min: 1 },
        { role: 'clerk', min: 1 },
      ],
    },
    desk: { within: ['company'], slots: [{ role: 'clerk', min: 1, reportsTo: [{ kind: 'solid' }] }] },
    lab: { top: true, slots: [{ role: 'guest', min: 1 }] },
    hall: { top: true, slots: [{ role: 'lead', min: 1 }] },
  },
  roles: {
    boss: {},
    lead: { reportsTo: [{ kind: 'solid', role: 'boss' }] },
    clerk: { reportsTo: [{ kind: 'solid', role: 'lead', within: true }] },
    guest: { reportsTo: [{ kind: 'dotted', role: 'lead' }] },
  },
})
const lines = roleLines(unitTypeLanes(model.unitTypes), model)

test('a reporting line leads up where the role is held above, else to whoever holds it', () => {
  expect(lines.map(({ key, ambiguous, within }) => [key, ambiguous, within])).toEqual([
    ['team/lead/solid>company', false, false],
    ['team/clerk/solid>team', false, true],
    ['lab/guest/dotted>team', true, false],
    ['lab/guest/dotted>hall', true, false],
    ['hall/lead/solid>company', false, false],
  ])
})

test('a role pressed in a card lights what it reports to, and a role picked elsewhere every card that has it', () => {
  const chip = { roleId: 'clerk', typeId: 'team' }
  const inCard = pickLooks(model, itemOf(model, 'clerk'), chip, lines)
  expect(model.unitTypes.map(({ id }) => inCard.type(id))).toEqual(['dim', 'picked', 'dim', 'dim', 'dim'])
  expect([chip, { ...chip, roleId: 'lead' }, { ...chip, typeId: 'desk' }].map(inCard.role)).toEqual([
    'picked',
    'lit',
    'plain',
  ])
  const anywhere = pickLooks(model, itemOf(model, 'clerk'), undefined, lines)
  expect(model.unitTypes.map(({ id }) => anywhere.type(id))).toEqual(['dim', 'lit', 'lit', 'dim', 'dim'])
  const type = pickLooks(model, itemOf(model, 'team'), undefined, lines)
  expect([type.type('company'), type.type('desk'), type.organisation]).toEqual(['lit', 'dim', 'dim'])
})
