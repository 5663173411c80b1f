/*
 * Checks whom a manager may change, when register entries fall due to be forgotten or removed, and
 * where a person is named. The first tests share one organisation and the reach that managedReach
 * works out of it for boss. They only read both, and the command cases build a model of their own
 * each time, so their order does not matter. The last two tests build their own people and models
 * and take nothing from that fixture but, in the last one, the fixed day.
 */
import { expect, test } from 'vitest'

import { element } from '../../../../test/drivers/openBoard.ts'
import { holds, organisationOf } from '../../../../test/drivers/organisationOf.ts'
import type { Command } from '../commands/command.ts'
import type { Assignment } from '../kinds/assignment.ts'
import { fromArrays, type StoredModel } from '../kinds/workingModel.ts'
import { dueOn, policyOf, policyPatch } from '../repositories/namesPolicy.ts'
import { mentionsIn } from '../treeIndex/mentionsIn.ts'
import { pointsAtPerson } from '../treeIndex/pointsAtPerson.ts'
import { holdsAllIn, managedReach, mayChangeIn, onlyPeopleIn } from './managedReach.ts'
import type { RegisterEntry } from './registerEntry.ts'

const DAY = '2026-06-01'

/**
 * The desk lies below sales, and it stands apart from both. Both techie and lent are members of
 * it, but lent has a line of their own to the head of sales, so the two differ by assignment and
 * not by position.
 */
const organisation = organisationOf({
  roles: { head: { manages: true }, member: {} },
  units: { sales: {}, desk: { parentId: 'sales' }, it: {} },
  assignments: [
    holds('boss', 'head', 'sales'),
    holds('seller', 'member', 'sales'),
    holds('clerk', 'head', 'desk'),
    holds('techie', 'member', 'it'),
    holds('lent', 'member', 'it', {
      reportsTo: [{ kind: 'solid', to: { scope: '', unit: 'sales', role: 'head' } }],
    }),
  ],
})
/**
 * The assertion holds because boss heads a unit with people in it; for somebody who manages
 * nobody, managedReach gives undefined.
 */
const reach = managedReach(organisation, 'boss', DAY)!

// The last two rows ask about the same position and differ only in the assignment id. The id is
// looked up in holders before the position counts, so lent is reached although it is not a unit of
// boss. The head of sales is refused because sales is in units but not in below, where managing
// roles are open too.
test.each([
  { who: 'a member of the own unit', asked: ['sales', 'member'], may: true },
  { who: 'a manager of the own unit', asked: ['sales', 'head'], may: false },
  { who: 'a manager below', asked: ['desk', 'head'], may: true },
  { who: 'somebody elsewhere', asked: ['it', 'member'], may: false },
  { who: 'somebody elsewhere who reports here', asked: ['it', 'member', 'lent member it'], may: true },
] as const)('a manager may change the role of $who: $may', ({ asked: [unit, role, id], may }) => {
  expect(mayChangeIn(reach, unit, role, id)).toBe(may)
})

test('a manager reaches people by what they hold', () => {
  // One is reached through the unit and the other through a line of their own, and either way will
  // do.
  expect(holdsAllIn(organisation, reach, ['seller', 'lent'], DAY)).toBe(true)
  expect(holdsAllIn(organisation, reach, ['seller', 'techie'], DAY)).toBe(false)
  // An empty list needs a check of its own, since every() is true of no people at all.
  expect(holdsAllIn(organisation, reach, [], DAY)).toBe(false)
  expect(managedReach(organisation, 'seller', DAY)).toBeUndefined()
})

/**
 * An added assignment brings its id inside itself, while an update names it beside the patch;
 * onlyPeopleIn has to look in the right place for each.
 */
const adds = (assignment: Assignment): Command => ({ type: 'assignment.add', assignment })
const moves = (id: string, unitId: string): Command => ({ type: 'assignment.update', id, patch: { unitId } })
// A move is judged on both sides: seller fails by where the assignment ends up, techie by where it
// began. The stranger carries a member's id beside the assignment, which must not count, as the
// assignment itself is in it. The transaction is taken apart, and its element.delete spoils the
// whole although the addition before it would pass.
test.each([
  { what: 'a new member', commands: [adds(holds('new', 'member', 'sales'))], only: true },
  { what: 'a move within reach', commands: [moves('seller member sales', 'desk')], only: true },
  { what: 'a move out of reach', commands: [moves('seller member sales', 'it')], only: false },
  { what: 'a member brought in from elsewhere', commands: [moves('techie member it', 'desk')], only: false },
  {
    what: 'a stranger added under the id of a member',
    commands: [{ ...adds(holds('new', 'member', 'it')), id: 'seller member sales' }],
    only: false,
  },
  { what: 'a unit kept elsewhere', commands: [adds(holds('new', 'member', 'away'))], only: false },
  {
    what: 'another record among them',
    commands: [
      {
        type: 'transaction',
        commands: [adds(holds('new', 'member', 'sales')), { type: 'element.delete', id: 'it' }],
      },
    ],
    only: false,
  },
  { what: 'nothing', commands: [], only: false },
])('$what is a manager’s own people: $only', ({ commands, only }) => {
  // The units must be elements of the model, because onlyPeopleIn looks up the unit of each
  // changed assignment there.
  const units = organisation.units.map(({ id }) => element(id, 'actor'))
  const model = fromArrays({
    name: '',
    elements: [...units, element('away', 'actor', { ref: 'other', parentId: 'sales' })],
    relations: [],
    diagrams: [],
    assignments: organisation.assignments,
  })
  // With away in below, mayChangeIn would allow a member there, so that case turns on the element
  // being a reference and not on the reach. The set is copied to leave the shared reach as it is.
  const withAway = { ...reach, below: new Set([...reach.below, 'away']) }
  expect(onlyPeopleIn(model, commands, withAway)).toBe(only)
})

test('names are forgotten and entries removed once their days have come', () => {
  const entry = (id: string, more: Partial<RegisterEntry>): RegisterEntry => ({
    id,
    pseudonym: id,
    kind: 'internal',
    state: 'left',
    ...more,
  })
  // With 30 days, a leaving on 1 January comes due on 31 January, the day asked about, and one on
  // 2 January a day later. The merged entry has no day of leaving and is not listed. The forgotten
  // one passed its 365 days on 1 January 2026.
  const people = [
    entry('due', { leftOn: '2026-01-01' }),
    entry('soon', { leftOn: '2026-01-02' }),
    entry('merged', { mergedInto: 'due' }),
    entry('gone', { state: 'forgotten', forgottenOn: '2025-01-01' }),
  ]
  const policy = policyOf(policyPatch({ keepNameDays: 30, removeAfterDays: 365 }))
  expect(dueOn(people, policy, '2026-01-31')).toEqual({ forget: ['due'], remove: ['gone'] })
  const standard = policyOf({})
  // A word for a number, or a negative number, must leave the policy as it is when nothing is set.
  expect(policyOf({ people: { keepNameDays: 'x', removeAfterDays: -1, agentsSee: 'all' } })).toEqual(standard)
})

test('all that names a person is found in every scope', () => {
  const model = (more: Partial<StoredModel>): StoredModel => ({
    name: '',
    elements: [],
    relations: [],
    diagrams: [],
    ...more,
  })
  const ada = { person: 'ada' }
  // Ada is named in several ways here: by id as owner and commenter, by the older id old as
  // signer, at the end of a reporting line, and in plain words in texts and in proposedBy.
  const models = [
    {
      scope: '',
      model: model({
        name: 'Water',
        description: 'Begun by Ada Byron.',
        elements: [
          element('crm', 'application', { owner: ada }),
          element('copy', 'application', { ref: 'x', owner: ada }),
        ],
        assignments: [
          holds('bob', 'member', 'sales', {
            reportsTo: [{ kind: 'dotted', to: { scope: '', unit: 'sales', role: 'head', person: 'ada' } }],
          }),
        ],
      }),
    },
    {
      scope: 'sales',
      model: model({
        elements: [element('sales', 'actor', { name: 'Sales' })],
        decisions: [
          {
            id: 'd',
            number: 3,
            title: 'Ask Ada Byron',
            status: 'accepted',
            date: DAY,
            body: '',
            proposedBy: 'Ada',
            signers: [{ name: { person: 'old' }, signedAs: 'Ada B.' }],
          },
        ],
        comments: [{ id: 'c', about: { kind: 'decision', id: 'd' }, by: ada, at: DAY, body: 'Yes' }],
      }),
    },
  ]
  // The copy with a ref is missing although it has the same owner, and so is proposedBy, which
  // holds a plain name and no id. The signature keeps old, the id that the record holds. The line
  // gives the role of bob, who reports, and not the head that it leads to.
  expect(pointsAtPerson(models, undefined, new Set(['ada', 'old']), DAY)).toEqual({
    pointers: [
      { scope: '', kind: 'element', id: 'crm', title: 'crm', field: 'owner', person: 'ada' },
      {
        scope: 'sales',
        kind: 'decision',
        id: 'd',
        label: 'ADR-0003',
        title: 'Ask Ada Byron',
        field: 'signer',
        signedAs: 'Ada B.',
        person: 'old',
      },
    ],
    byRule: [],
    comments: [{ scope: 'sales', name: 'Ask Ada Byron', at: DAY, body: 'Yes' }],
    lines: [{ scope: '', unit: 'Sales', role: 'member', kind: 'dotted' }],
  })
  // Neither the order of the words nor their case counts. The scope is found by its description
  // but listed under its name.
  expect(mentionsIn(models, 'byron ADA')).toEqual([
    { scope: '', kind: 'scope', id: '', title: 'Water' },
    { scope: 'sales', kind: 'decision', id: 'd', title: 'Ask Ada Byron' },
  ])
})
