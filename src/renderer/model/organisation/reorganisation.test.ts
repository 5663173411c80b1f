/*
 * Checks how a plan is worked out from its elements and moves, and how the comparison trees, lost
 * accountability and interactions to declare follow from it. One organisation is planned once at
 * module level, and that plan, with the two days in `compared`, feeds most tests. `compared` is
 * written by hand and tied to the derived days in the first test, so changing the fixture's dates
 * means changing it too.
 */
import { expect, test } from 'vitest'

import { holds, organisationOf } from '../../../../test/drivers/organisationOf.ts'
import type { Relation } from '../kinds/relation.ts'
import { interactionsToDeclare } from './interactionsToDeclare.ts'
import {
  beforeAndAfter,
  lostAccountability,
  planReorganisation,
  reorganisedUnits,
} from './planReorganisation.ts'
import { reorganisationRoots, type UnitTree, unitTree } from './reorganisedTrees.ts'

/** Old ends in March; new begins in April without a day of its own; the desk moves into it in June. */
const organisation = organisationOf({
  roles: {
    lead: { until: '2025-03-31', duties: [{ responsibility: 'budget', raci: 'A' }] },
    late: { until: '2025-04-30' },
  },
  units: {
    board: {},
    old: { parentId: 'board', lifecycleDates: { retired: '2025-04-01' } },
    endless: { parentId: 'board' },
    new: { parentId: 'board', lifecycleDates: { live: '2025-04-01' } },
    desk: { parentId: 'other' },
    other: { parentId: 'board' },
    clerks: { parentId: 'desk' },
  },
  assignments: [holds('ada', 'lead', 'desk', { until: '2025-03-31' })],
  moves: [{ unitId: 'desk', parentId: 'new', on: '2025-06-01' }],
})
/**
 * Three entries must drop out of the plan: `endless` retires but has no retired day, `an
 * application` is no unit, and the move of `other` has no valid day.
 */
const reorganisation = planReorganisation(
  {
    elements: [
      { elementId: 'new', role: 'introduces' },
      { elementId: 'old', role: 'retires' },
      { elementId: 'endless', role: 'retires' },
      { elementId: 'an application', role: 'introduces' },
    ],
    moves: [...(organisation.moves ?? []), { unitId: 'other', on: '' }],
  },
  organisation,
)
const compared = { before: '2025-03-31', after: '2025-06-01' }

test('a plan changes the organisation on the days of its units and moves, and roles end with them', () => {
  // `old` has its last day on 31 March, so its change falls on 1 April, the day `new` goes live,
  // and the two count once. `lead` ends the day before that change and is listed; `late` ends on
  // 30 April, but nothing changes on 1 May.
  expect(reorganisation).toEqual({
    days: ['2025-04-01', '2025-06-01'],
    introduces: [{ unitId: 'new', on: '2025-04-01' }],
    retires: [{ unitId: 'old', lastDay: '2025-03-31' }],
    moves: organisation.moves,
    roles: [{ roleId: 'lead', lastDay: '2025-03-31' }],
  })
  expect(beforeAndAfter(reorganisation)).toEqual(compared)
  expect(reorganisedUnits(organisation, reorganisation, compared.after)).toEqual(['new', 'desk', 'clerks'])

  const nothing = planReorganisation({ elements: [{ elementId: 'board', role: 'changes' }] }, organisation)
  expect(beforeAndAfter(nothing)).toBeUndefined()
})

test('the trees of before and after begin above what changes, and hold who was there', () => {
  const said = ({ unit, holders, children }: UnitTree): string =>
    [unit.id, ...holders.map(({ person }) => person.person), ...children.map(said)].join(' ')
  const roots = reorganisationRoots(organisation, reorganisation, compared)
  // The parents of `desk`, `other` before and `new` after, are candidates too, but `board` stands
  // above both and covers them.
  expect(roots).toEqual(['board'])
  expect(unitTree(organisation, compared.before, roots).map(said)).toEqual([
    'board old endless other desk ada clerks',
  ])
  // `clerks` is already read as a child of `desk`, so its own root adds nothing, and `old` no
  // longer stands and has nothing below it.
  expect(unitTree(organisation, compared.after, ['desk', 'clerks', 'old']).map(said)).toEqual(['desk clerks'])
})

test('the teams of a department that has ended stand under the unit above it, or by themselves', () => {
  const ended = { lifecycleDates: { retired: compared.after } }
  const left = organisationOf({
    units: {
      division: {},
      sales: { parentId: 'division', ...ended },
      shop: { parentId: 'sales' },
      works: ended,
      pumps: { parentId: 'works' },
    },
  })
  // `sales` is neither standing nor a root, so `shop` climbs on to `division`. `works` is a root
  // that does not stand, so `pumps` begins a tree in its stead.
  expect(unitTree(left, compared.after, ['division', 'works'])).toMatchObject([
    { unit: { id: 'division' }, children: [{ unit: { id: 'shop' } }] },
    { unit: { id: 'pumps' }, children: [] },
  ])
})

test('units in a loop begin one tree, and are read once', () => {
  const looping = organisationOf({ units: { a: { parentId: 'b' }, b: { parentId: 'a' } } })
  const both = { ...reorganisation, introduces: [{ unitId: 'a' }, { unitId: 'b' }], retires: [], moves: [] }
  // Each unit's parent is the other, so the candidates are `b`, then `a`; the earlier one stays.
  expect(reorganisationRoots(looping, both, compared)).toEqual(['b'])
  expect(unitTree(looping, compared.after, ['b'])).toMatchObject([
    { unit: { id: 'b' }, children: [{ unit: { id: 'a' }, children: [] }] },
  ])
})

test('a responsibility is lost when the only role accountable for it ends', () => {
  const responsibilities = ['budget', 'always open'].map((id) => ({ id, name: id }))
  // Nobody is accountable for `always open` on either day, so it was a gap before and is not newly
  // lost.
  expect(lostAccountability(responsibilities, organisation, compared)).toEqual([responsibilities[0]])
})

test('interfaces that a move takes out of a declared interaction ask for a new one', () => {
  const line = (type: Relation['type'], sourceId: string, targetId: string): Relation => ({
    id: `${sourceId} ${targetId}`,
    type,
    sourceId,
    targetId,
  })
  const owned = (id: string, partyId: string) => ({ id, name: id, partyId })
  const flows = [
    line('flow', 'till', 'ledger'),
    line('flow', 'ledger', 'till'),
    line('flow', 'ledger', 'archive'),
  ]
  const input = {
    ...organisation,
    applications: [owned('till', 'clerks'), owned('ledger', 'endless'), owned('archive', 'board')],
    flows,
    interactions: [line('interacts', 'endless', 'other')],
  }
  expect(interactionsToDeclare(input, reorganisation, compared)).toEqual([
    { unitId: 'new', withId: 'endless', flows: flows.slice(0, 2) },
  ])
  // The organisation still carries its move here; emptying the plan's own lists is enough to ask
  // for nothing.
  expect(interactionsToDeclare(input, { ...reorganisation, introduces: [], moves: [] }, compared)).toEqual([])
})
