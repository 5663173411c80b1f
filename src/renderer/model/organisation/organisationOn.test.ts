/*
 * Checks how planned moves change where units stand, and what is read from the tree that results.
 * The first tests lay moves on a day, sort out those that do not count and ask whether a further
 * move would close a loop. The others read trees that are already broken, the order of units, and
 * which places come from a slot. Most of them start from the same small tree and compare ids.
 */
import { expect, test } from 'vitest'

import { holds, organisationOf } from '../../../../test/drivers/organisationOf.ts'
import { makesLoop, organisationOn, unitsOn } from './organisationOn.ts'
import { compareUnits, unitTypeRank } from './ownOrder.ts'
import { heldThroughType, isExceptionPlacement } from './slots.ts'
import { movesOf, organisationMoves } from './unitMoves.ts'
import { loopsAt, unitsAbove, unitsBelow } from './units.ts'

const tree = { top: {}, sales: { parentId: 'top' }, desk: { parentId: 'sales' }, it: { parentId: 'top' } }

test('units stand where the moves up to a day have put them', () => {
  const organisation = organisationOf({
    units: {
      ...tree,
      new: { lifecycleDates: { live: '2025-06-01' } },
      old: { lifecycleDates: { retired: '2025-02-01' } },
    },
    moves: [
      { unitId: 'desk', parentId: 'it', on: '2025-03-01' },
      { unitId: 'desk', on: '2025-03-01' },
      { unitId: 'desk', parentId: 'top', on: '2025-02-01' },
      { unitId: 'it', parentId: 'sales', on: 'soon' },
    ],
  })
  const parentOfDesk = (day: string) => unitsOn(organisation, day).find(({ id }) => id === 'desk')?.parentId
  // The very same object is expected, not an equal one, since no move is in force yet and what is
  // remembered of the organisation can then be used again.
  expect(organisationOn(organisation, '2025-01-31')).toBe(organisation)
  // The moves are applied by their day and not by their place in the list: the one of February
  // stands last and still comes first. Of the two on 1 March the later in the list wins, and it
  // has no parent, so desk becomes a top.
  expect(['2025-01-31', '2025-02-01', '2025-03-01'].map(parentOfDesk)).toEqual(['sales', 'top', undefined])
  expect(unitsOn(organisation, '2025-01-31').map(({ id }) => id)).toContain('old')
  // A unit stands from the very day it goes live, so new is there, while old has been gone since
  // February.
  expect(unitsOn(organisation, '2025-06-01').map(({ id }) => id)).toEqual([
    'top',
    'sales',
    'desk',
    'it',
    'new',
  ])
})

test('neither an abandoned plan nor a move into a unit that is gone moves anybody', () => {
  const plan = { id: 'p', title: '', elements: [], decisions: [], milestones: [], body: '' }
  // The move into the missing unit has the later day. If it were kept, it would take desk away
  // from it again.
  const moves = [
    { unitId: 'desk', parentId: 'gone', on: '2025-02-01' },
    { unitId: 'desk', parentId: 'it', on: '2025-01-01' },
  ]
  const planned = movesOf('here', {
    transitions: [
      { ...plan, number: 1, status: 'abandoned', moves: [{ unitId: 'it', on: '2025-01-01' }] },
      { ...plan, number: 2, status: 'draft', moves },
    ],
  })
  // What is left carries the plan it comes from. Both plans share an id here, so the number shows
  // that it is the draft.
  expect(organisationMoves(planned, organisationOf({ units: tree }).units)).toEqual([
    { ...moves[1], plan: { id: 'p', number: 2 } },
  ])
})

test.each([
  { what: 'under itself', move: { unitId: 'it', parentId: 'it', on: '2025-01-01' }, loops: true },
  { what: 'under a unit below', move: { unitId: 'top', parentId: 'desk', on: '2025-01-01' }, loops: true },
  {
    what: 'under a unit that moves below it later',
    move: { unitId: 'it', parentId: 'desk', on: '2025-01-01' },
    loops: true,
  },
  {
    what: 'under a unit that has come to stand below it',
    move: { unitId: 'it', parentId: 'sales', on: '2025-08-01' },
    loops: true,
  },
  { what: 'to the top', move: { unitId: 'sales', on: '2025-01-01' }, loops: false },
  { what: 'elsewhere', move: { unitId: 'desk', parentId: 'top', on: '2025-01-01' }, loops: false },
])('a move $what makes a loop: $loops', ({ move, loops }) => {
  // This move is already planned in every case. Putting it under desk in January is harmless at
  // first, but in July sales goes below it, and the circle it, desk, sales is closed. That is why
  // the days after the move are looked at too.
  const moves = [{ unitId: 'sales', parentId: 'it', on: '2025-07-01' }]
  expect(makesLoop(organisationOf({ units: tree, moves }), move)).toBe(loops)
})

test('loops and parents that are gone are read once and end', () => {
  const { units } = organisationOf({
    units: {
      a: { parentId: 'b' },
      b: { parentId: 'a' },
      below: { parentId: 'a' },
      lost: { parentId: 'gone' },
    },
  })
  // Only a unit on the circle itself counts as looping; below merely hangs under it.
  expect(['a', 'below', 'lost'].map((id) => loopsAt(units, id))).toEqual([true, false, false])
  // The way up stops before it would come back to its start, and a parent that does not exist adds
  // nothing.
  expect(['a', 'below', 'lost'].map((id) => unitsAbove(units, id))).toEqual([['b'], ['a', 'b'], []])
  // The start is left out here as well, although a stands under b.
  expect(unitsBelow(units, 'a')).toEqual(['b', 'below'])
})

test('units follow the order of their types, then their own', () => {
  const { units, unitTypes } = organisationOf({
    unitTypes: { team: { order: 2 }, division: { order: 1 } },
    units: {
      stray: { unitTypeId: 'gone' },
      second: { order: 2 },
      b: {},
      a: {},
      first: { order: 1 },
      high: { unitTypeId: 'division' },
    },
  })
  // The ranks are division 0 and team 1; a type that is not known gets the number of types, here
  // 2, and so comes last. Units without an order follow those that have one.
  const sorted = units.toSorted(compareUnits(unitTypeRank(unitTypes)))
  expect(sorted.map(({ id }) => id)).toEqual(['high', 'first', 'second', 'a', 'b', 'stray'])
})

test('a place comes from the slots of the type or of the unit, or is an exception', () => {
  const slot = { role: 'lead', min: 1 }
  const organisation = organisationOf({
    unitTypes: { team: { slots: [slot] } },
    units: {
      desk: {},
      own: { extraSlots: [slot, { role: 'coach', min: 0 }] },
      stray: { unitTypeId: 'gone' },
    },
    assignments: [
      holds('ada', 'lead', 'desk'),
      holds('bob', 'lead', 'own'),
      holds('cor', 'lead', 'desk', { until: '2025-01-31' }),
      holds('dee', 'coach', 'desk'),
      holds('eva', 'coach', 'own'),
      holds('fay', 'coach', 'stray'),
    ],
  })
  const exceptions = organisation.assignments.filter((each) => isExceptionPlacement(organisation, each))
  // Bob and eva hold places that their unit adds by itself, and fay's unit has no known type to be
  // measured against. Only dee has a role that neither the type nor the unit offers.
  expect(exceptions.map(({ id }) => id)).toEqual(['dee coach desk'])
  const losing = (day: string) => heldThroughType(organisation, 'team', 'lead', day).map(({ id }) => id)
  // Bob is missing because his unit offers the role on its own. Cor's assignment ends on this very
  // day, so the slot takes nothing from it; a day earlier it still would.
  expect(losing('2025-01-31')).toEqual(['ada lead desk'])
  expect(losing('2025-01-30')).toEqual(['ada lead desk', 'cor lead desk'])
})
