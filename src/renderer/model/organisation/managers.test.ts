/*
 * Builds a small organisation of four units and checks who is found above a holder and what is
 * found below a manager on one day. The cases go from plain nesting, through lines of a holder or
 * of a role, to lines that lead in a circle. Upwards the order of the managers counts as much as
 * who they are, so the lists are compared whole. The later tests add a chain of 5,000 units and a
 * unit that stands apart from the tree.
 */
import { expect, test } from 'vitest'

import { holds, organisationOf } from '../../../../test/drivers/organisationOf.ts'
import type { Assignment } from '../kinds/assignment.ts'
import type { HolderLine, LineTarget } from '../kinds/reportingLine.ts'
import { managedBy } from './managedBy.ts'
import { managersOf, managersOfHolder } from './managers.ts'

const DAY = '2025-06-01'
/**
 * The person is left out when not given, because a line that names one is followed for that holder
 * alone, and one without is followed for the whole position.
 */
const at = (unit: string, role: string, person?: string): LineTarget => ({
  scope: '',
  unit,
  role,
  ...(person && { person }),
})
const solid = (to: LineTarget): { readonly reportsTo: readonly HolderLine[] } => ({
  reportsTo: [{ kind: 'solid', to }],
})

/** A board over sales and it; sales holds a desk. Everybody is named for where they stand. */
const peopled = (more: {
  /**
   * The desk fields go onto the clerk's own assignment, while the line for the head of it belongs
   * to the unit and so holds for whoever has that role. What is extra comes last, which a test
   * below relies on when it cuts off the last assignment.
   */
  readonly desk?: Partial<Assignment>
  readonly itHeadReports?: LineTarget
  readonly extra?: readonly Assignment[]
}) =>
  organisationOf({
    roles: { head: { manages: true }, member: {} },
    units: {
      board: {},
      sales: { parentId: 'board' },
      desk: { parentId: 'sales' },
      it: {
        parentId: 'board',
        ...(more.itHeadReports && {
          reportingLines: [{ role: 'head', kind: 'solid', to: more.itHeadReports }],
        }),
      },
    },
    assignments: [
      holds('chair', 'head', 'board'),
      holds('seller', 'head', 'sales'),
      holds('gone', 'head', 'sales', { until: '2025-05-31' }),
      holds('techie', 'head', 'it'),
      holds('clerk', 'member', 'desk', more.desk),
      ...(more.extra ?? []),
    ],
  })

// In the second case the clerk's line reaches techie, who has no line, so the climb starts at it
// and goes on to the board: techie is already listed, and chair follows by nesting. Seller is
// missing, since the clerk's own line replaces the climb from desk. In the circle the line of
// techie comes back to the clerk, who is not listed as their own manager, and the board is never
// climbed to.
test.each([
  { what: 'by nesting, the nearest first', more: {}, managers: ['seller nesting', 'chair nesting'] },
  {
    what: 'along their own line, and on from there',
    more: { desk: solid(at('it', 'head')) },
    managers: ['techie override', 'chair nesting'],
  },
  {
    what: 'along the line of a manager that was reached',
    more: { desk: solid(at('it', 'head')), itHeadReports: at('sales', 'head') },
    managers: ['techie override', 'seller override', 'chair nesting'],
  },
  {
    what: 'to one holder alone where the line names them',
    more: {
      desk: solid(at('it', 'head', 'second')),
      extra: [holds('second', 'head', 'it', solid(at('sales', 'head')))],
    },
    managers: ['second override', 'seller override', 'chair nesting'],
  },
  {
    what: 'once, where the lines lead in a circle',
    more: { desk: solid(at('it', 'head')), itHeadReports: at('desk', 'member') },
    managers: ['techie override'],
  },
])('somebody is managed $what', ({ more, managers }) => {
  const organisation = peopled(more)
  const clerk = organisation.assignments.find(({ id }) => id === 'clerk member desk')!
  const found = managersOfHolder(organisation, clerk, DAY).map(({ person, via }) => `${person} ${via}`)
  expect(found).toEqual(managers)
})

test('a chain of thousands of units is climbed to its top', () => {
  const ids = Array.from({ length: 5_000 }, (_, index) => `unit ${index}`)
  // The last unit has no next id and falls back to unit 0, so the chain is closed into a ring.
  // Both directions must therefore stop by themselves, besides getting by without deep recursion.
  const organisation = organisationOf({
    roles: { head: { manages: true } },
    units: Object.fromEntries(ids.map((id, index) => [id, { parentId: ids[index + 1] ?? ids[0]! }])),
    assignments: ids.map((id) => holds(id, 'head', id)),
  })
  // Each head is named like their unit, so the persons can be compared with the unit ids. The head
  // of unit 0 comes first, because asking about a unit begins at that unit itself.
  expect(managersOf(organisation, ids[0]!, DAY).map(({ person }) => person)).toEqual(ids)
  expect(managedBy(organisation, ids[0]!, DAY).units).toHaveLength(ids.length)
})

test('whoever manages a unit manages all below, but for those who report elsewhere', () => {
  const organisation = peopled({
    itHeadReports: at('outside', 'head'),
    extra: [
      holds('seller', 'member', 'it'),
      holds('away', 'member', 'it', solid(at('outside', 'head'))),
      holds('far', 'head', 'outside', solid(at('desk', 'member'))),
    ],
  })
  // A copy of the board, which has no parent, so this unit is a second top.
  const outside = { ...organisation.units[0]!, id: 'outside' }
  const whole = { ...organisation, units: [...organisation.units, outside] }
  // As long as no unit has the id outside, the lines that point there take nobody away from the
  // chair.
  expect(managedBy(organisation, 'chair', DAY)).toMatchObject({ elsewhere: [], away: [] })
  // Without the last assignment, far, nothing leads from outside back to the desk. The unit it
  // stays below the chair by nesting, while its head and the holder called away are told apart.
  expect(managedBy({ ...whole, assignments: organisation.assignments.slice(0, -1) }, 'chair', DAY)).toEqual({
    held: ['board'],
    units: ['board', 'sales', 'desk', 'it'],
    below: ['sales', 'desk', 'it'],
    elsewhere: [{ unitId: 'it', roleId: 'head' }],
    lines: [],
    overrides: [],
    holders: [],
    away: ['away member it'],
  })
  // Through the clerk at the desk come the unit outside, and with it everybody who reports there.
  expect(managedBy(whole, 'merged', DAY, (id) => (id === 'merged' ? 'seller' : id))).toEqual({
    held: ['sales'],
    units: ['sales', 'desk', 'outside', 'it'],
    below: ['desk', 'outside', 'it'],
    elsewhere: [],
    lines: [{ unitId: 'it', roleId: 'head' }],
    overrides: [{ unitId: 'it', roleId: 'head' }],
    holders: ['far head outside', 'away member it'],
    away: [],
  })
})
