/*
 * Follows people whose unit, role or slot ends, from finding them to the commands that move them.
 * One organisation serves all tests, with successors that are missing, not yet begun or usable,
 * and assignments that end or begin around the same day. The moves found for ending units and
 * roles are used twice: their suggestions are checked first, and the last test turns four of them
 * into commands for two scopes.
 */
import { expect, test } from 'vitest'

import { holds, organisationOf } from '../../../../test/drivers/organisationOf.ts'
import { peopleMoveSteps } from './peopleMoveSteps.ts'
import { peopleToMove, placesIn, roleEnding, slotEnding, unitsOfEndedType } from './peopleToMove.ts'

/**
 * The last day on which things still hold; the day after it is the first one in the new place.
 */
const END = '2025-03-31'
const NEXT = '2025-04-01'

/**
 * Of the successors of lead, gone is no role and planned begins in 2026, which leaves head. Coach
 * has planned alone, and it is offered although it has not begun.
 */
const organisation = organisationOf({
  roles: {
    lead: { until: END, successors: ['gone', 'planned', 'head'] },
    planned: { from: '2026-01-01' },
    head: {},
    coach: { successors: ['planned'], until: END },
    member: {},
  },
  unitTypes: {
    team: { until: END, slots: ['lead', 'head', 'member'].map((role) => ({ role, min: 1 })) },
  },
  units: {
    sales: { successorId: 'shop' },
    shop: {},
    lost: { successorId: 'gone' },
    own: { extraSlots: [{ role: 'lead', min: 0 }] },
    closed: { lifecycleDates: { retired: NEXT } },
  },
  assignments: [
    holds('ada', 'member', 'sales', { share: 0.5, acting: true, until: '2025-12-31' }),
    holds('bob', 'lead', 'sales'),
    holds('cor', 'lead', 'shop', { from: '2025-09-01' }),
    holds('dee', 'coach', 'shop'),
    holds('eva', 'member', 'lost'),
    holds('fay', 'member', 'sales', { until: END }),
    holds('gil', 'member', 'shop'),
    holds('hal', 'lead', 'own'),
  ],
})
const person = ({ assignment }: { readonly assignment: { readonly person: { readonly person: string } } }) =>
  assignment.person.person

/**
 * Sales and lost end as units; the roles add their own ends, which here come from lead and coach.
 */
const ending = peopleToMove(organisation, {
  units: ['sales', 'lost'].map((unitId) => ({ unitId, lastDay: END })),
  roles: organisation.roles.flatMap(roleEnding),
})

test('whoever loses a unit or a role is offered what takes over from it', () => {
  const said = ending.map((move) => [person(move), move.unitEnds, move.roleEnds, move.suggestion])
  // The rows follow the order of the assignments. Fay is missing because her assignment ends that
  // day anyway, and gil because nothing of his ends. Eva has no suggestion, since the successor of
  // her unit does not exist.
  expect(said).toEqual([
    ['ada', true, false, { unitId: 'shop', roleId: 'member' }],
    ['bob', true, true, { unitId: 'shop', roleId: 'head' }],
    ['cor', false, true, { unitId: 'shop', roleId: 'head' }],
    ['dee', false, true, { unitId: 'shop', roleId: 'planned' }],
    ['eva', true, false, undefined],
    ['hal', false, true, { unitId: 'own', roleId: 'head' }],
  ])
})

test('of a unit and a role that end on two days, the first one counts', () => {
  const ends = {
    units: [{ unitId: 'sales', lastDay: END }],
    roles: [{ roleId: 'member', lastDay: '2025-01-31' }],
  }
  // The role ends two months before the unit, so only the role is marked as ending, and its day
  // becomes the last one.
  expect(peopleToMove(organisation, ends).find((move) => person(move) === 'ada')).toMatchObject({
    lastDay: '2025-01-31',
    unitEnds: false,
    roleEnds: true,
  })
})

test('who holds a role through a slot that ends may follow it in the same unit', () => {
  const moves = slotEnding(organisation, 'team', 'lead', END)
  // Hal is not asked to move, because his unit has a slot for lead of its own. Bob stays in sales
  // here, since it is the slot that ends and not the unit.
  expect(moves.map((move) => [person(move), move.suggestion])).toEqual([
    ['bob', { unitId: 'sales', roleId: 'head' }],
    ['cor', { unitId: 'shop', roleId: 'head' }],
  ])
  expect(moves.every(({ slotEnds }) => slotEnds)).toBe(true)
})

test('places are open in the units and roles of the day, also by slots of the unit itself', () => {
  // Own is named twice and answered once, and its lead is not repeated though the type has a slot
  // for it too. Closed still stands on this day, and a unit that does not exist gives no places.
  expect(placesIn(organisation, ['own', 'own', 'closed', 'gone'], END)).toEqual([
    { unitId: 'own', roleId: 'lead' },
    { unitId: 'own', roleId: 'head' },
    { unitId: 'own', roleId: 'member' },
    ...['lead', 'head', 'member'].map((roleId) => ({ unitId: 'closed', roleId })),
  ])
  // One day later closed is gone and the role lead has ended, so two places in shop remain.
  expect(placesIn(organisation, ['closed', 'shop'], NEXT)).toEqual([
    { unitId: 'shop', roleId: 'head' },
    { unitId: 'shop', roleId: 'member' },
  ])
})

test('the units of a type that has ended are told with whoever is still there', () => {
  const told = unitsOfEndedType(organisation, organisation.unitTypes[0]!)
  // Three people are assigned to sales, but fay leaves together with the type, so two are counted.
  // Closed is retired on the day after and is not told.
  expect(told.map(({ unit, holders }) => [unit.id, holders.length])).toEqual([
    ['sales', 2],
    ['shop', 2],
    ['lost', 1],
    ['own', 1],
  ])
})

test('the old assignment ends where it is kept, and the new one begins the day after in the scope of its unit', () => {
  // Taken by position, so this depends on the order of the assignments above.
  const [ada, bob, cor, dee] = ending
  const steps = peopleMoveSteps(
    [
      { move: ada!, choice: ada!.suggestion!, id: 'as1' },
      { move: bob!, choice: 'end', id: 'as2' },
      { move: cor!, choice: cor!.suggestion!, id: 'as3' },
      { move: dee!, choice: dee!.suggestion!, id: 'as4' },
    ],
    {
      // Without a scope for the old assignment the whole row is skipped. Dee gets no new place
      // either, since otherwise both assignments would run side by side.
      scopeOfAssignment: ({ person: { person: who } }) => (who === 'dee' ? undefined : 'old'),
      scopeOfUnit: () => 'new',
      canonical: (id) => (id === 'ada' ? 'ada merged' : id),
    },
  )
  const ended = (id: string) => ({ type: 'assignment.update', id, patch: { until: END } })
  // The old scope comes first because each row ends something before it begins anything. Bob adds
  // nothing to the new scope, as his choice is to end. Cor's old assignment would have begun in
  // September, after the last day, so it is removed instead of being given an end.
  expect([...steps]).toEqual([
    [
      'old',
      [
        ended('ada member sales'),
        ended('bob lead sales'),
        { type: 'assignment.remove', id: 'cor lead shop' },
      ],
    ],
    [
      'new',
      [
        {
          type: 'assignment.add',
          assignment: {
            id: 'as1',
            unitId: 'shop',
            roleId: 'member',
            person: { person: 'ada merged' },
            share: 0.5,
            from: NEXT,
            until: '2025-12-31',
            acting: true,
          },
        },
        { type: 'assignment.add', assignment: holdsHead('cor', 'as3') },
      ],
    ],
  ])
})

/**
 * The new assignment keeps the September start, as that is later than the day after the end. Cor
 * had no share, end or acting mark, so none appears.
 */
function holdsHead(who: string, id: string) {
  return { id, unitId: 'shop', roleId: 'head', person: { person: who }, from: '2025-09-01' }
}
