import { expect, test } from 'vitest'

import { holds, organisationOf } from '#test/drivers/organisationOf.ts'

import { foldedAtLevel, foldedOnFirstOpen, findingsByUnit, levelOfFolds, rollUp } from './chartFolds.ts'
import { type ChartUnit, orgChart, unitsHolding, vacanciesIn } from './chartReading.ts'

const DAY = '2030-06-01'

/** The tree in one line: “top(left right(low))”. */
const drawn = (units: readonly ChartUnit[]): string =>
  units.map(({ id, children }) => (children.length > 0 ? `${id}(${drawn(children)})` : id)).join(' ')

const under = (parentId: string, more = {}) => ({ parentId, ...more })
const ended = { lifecycleDates: { retired: '2030-01-01' } }

test.each([
  {
    what: 'units in their own order',
    units: { top: {}, b: under('top', { order: 1 }), a: under('top') },
    tree: 'top(b a)',
  },
  {
    what: 'a unit under the nearest one that is there',
    units: { top: {}, gone: under('top', ended), low: under('gone'), lost: under('nowhere') },
    tree: 'lost top(low)',
  },
  {
    what: 'a loop, opened at its first unit, with what hangs below it',
    units: { b: under('a'), a: under('b'), low: under('b') },
    tree: 'a(b(low))',
  },
  {
    what: 'a unit that has ended while somebody holds a place in it',
    units: { old: ended, older: ended },
    assignments: [holds('ada', 'lead', 'old')],
    tree: 'old',
  },
  {
    what: 'no unit that a plan has yet to bring in',
    units: { next: { lifecycleDates: { live: '2031-01-01' } } },
    tree: '',
  },
])('the chart shows $what', ({ units, assignments = [], tree }) => {
  expect(drawn(orgChart(organisationOf({ units, assignments }), DAY).roots)).toBe(tree)
})

test('a chart of some units takes along what is below them', () => {
  const organisation = organisationOf({ units: { top: {}, in: under('top'), low: under('in'), out: {} } })
  expect(drawn(orgChart(organisation, DAY, { include: ({ id }) => id === 'in' }).roots)).toBe('in(low)')
  expect(drawn(orgChart(organisation, DAY, { root: 'out' }).roots)).toBe('out')
})

const staffed = organisationOf({
  roles: { lead: { manages: true }, maker: {}, clerk: { until: '2030-05-31' }, guest: {} },
  unitTypes: {
    team: {
      slots: [
        { role: 'lead', min: 1, max: 1 },
        { role: 'maker', min: 2 },
        { role: 'clerk', min: 1 },
      ],
    },
  },
  units: { top: {}, low: under('top', { extraSlots: [{ role: 'guest', min: 0 }] }) },
  assignments: [
    holds('ada', 'lead', 'top', { share: 0.6 }),
    holds('ada', 'maker', 'low', { share: 0.6 }),
    holds('bo', 'clerk', 'low'),
    holds('cy', 'guest', 'top', { until: '2030-05-31' }),
    holds('di', 'guest', 'top'),
  ],
})

test('a box says who holds what, where nobody does, and who has no place there', () => {
  const chart = orgChart(staffed, DAY)
  const [top] = chart.roots
  expect(top?.slots).toMatchObject([
    { roleId: 'lead', holders: [{ person: 'ada', overloaded: true }], vacant: 0, room: false, extra: false },
    { roleId: 'maker', holders: [], vacant: 2, room: true },
  ])
  expect(top?.others).toMatchObject([{ person: 'di', exception: true, endedRole: false }])
  const [low] = top!.children
  expect(low?.slots.at(-1)).toMatchObject({ roleId: 'guest', extra: true })
  expect(low?.others).toMatchObject([{ person: 'bo', exception: false, endedRole: true }])
  expect([chart.units, chart.people, vacanciesIn(chart.roots)]).toEqual([2, 3, 4])
  expect(unitsHolding(chart, 'ada')).toEqual(['top', 'low'])
})

test('a finding counts at its unit, and one about a person at the first unit that holds them', () => {
  const chart = orgChart(staffed, DAY)
  const counts = findingsByUnit(chart, [
    { key: 'check.personOverloaded', id: 'x', person: 'ada' },
    { key: 'check.unitNotServing', id: 'a function', fields: ['low', 'line'] },
    { key: 'check.roleVacant', id: 'elsewhere' },
  ])
  expect([...counts]).toEqual([
    ['top', 1],
    ['low', 1],
  ])
  expect(rollUp(chart.roots[0]!)).toEqual({ units: 1, vacant: 2 })
})

test('folds and levels say the same of a chart', () => {
  const chart = orgChart(
    organisationOf({ units: { a: {}, b: under('a'), c: under('b'), d: under('c'), leaf: under('a') } }),
    DAY,
  )
  expect([...foldedAtLevel(chart, 2)]).toEqual(['b', 'c'])
  for (const level of [1, 2, 3, 'all'] as const)
    expect(levelOfFolds(chart, foldedAtLevel(chart, level))).toBe(level)
  expect(levelOfFolds(chart, new Set(['a', 'b']))).toBe(1)
  expect(levelOfFolds(chart, new Set(['elsewhere']))).toBe('all')

  const wide = Object.fromEntries(Array.from({ length: 40 }, (_, at) => [`u${at}`, under('a')]))
  const large = orgChart(organisationOf({ units: { a: {}, b: under('a'), c: under('b'), ...wide } }), DAY)
  expect([foldedOnFirstOpen(chart).size, [...foldedOnFirstOpen(large)]]).toEqual([0, ['b']])
})
