/*
 * Checks how duties are changed, stripped and looked up by responsibility, and how a slot's
 * reporting lines stand in for those of its role. Two shared duties, an R with certainty and
 * source and an A that is also responsible, go through the functions to show which extras survive.
 * The tests only compare what comes back, so they may run in any order.
 */
import { expect, test } from 'vitest'

import type { Duty, Raci } from '../kinds/role.ts'
import {
  accountabilityGaps,
  dutiesReplaced,
  dutiesWith,
  nextRaci,
  responsibilityGroups,
  responsibleFor,
  type SaidOfDuty,
  settledDuty,
} from './duties.ts'
import { linesHolding, linesInto } from './saidLines.ts'

const hire: Duty = { responsibility: 'hire', raci: 'R', certainty: 'confirmed', source: 'sheet' }
const pay: Duty = { responsibility: 'pay', raci: 'A', alsoResponsible: true }

test.each<{ what: string; responsibility?: string; raci?: Raci; said?: SaidOfDuty; duties: Duty[] }>([
  {
    what: 'another letter is no longer certain',
    raci: 'A',
    duties: [{ responsibility: 'hire', raci: 'A', source: 'sheet' }, pay],
  },
  {
    what: 'another letter can be said to be certain',
    raci: 'A',
    said: { certainty: 'assumed', alsoResponsible: true, source: null },
    duties: [{ responsibility: 'hire', raci: 'A', alsoResponsible: true, certainty: 'assumed' }, pay],
  },
  { what: 'the same letter keeps everything', raci: 'R', duties: [hire, pay] },
  {
    what: 'only an A is also responsible',
    responsibility: 'pay',
    raci: 'C',
    duties: [hire, { responsibility: 'pay', raci: 'C' }],
  },
  {
    what: 'a new part comes last',
    responsibility: 'fire',
    raci: 'I',
    duties: [hire, pay, { responsibility: 'fire', raci: 'I' }],
  },
  { what: 'no letter is no part', duties: [pay] },
])('$what', ({ responsibility = 'hire', raci, said, duties }) => {
  // Without a letter the duty for the responsibility is taken out, so the last case, which names
  // neither, is left with pay alone.
  expect(dutiesWith([hire, pay], responsibility, raci, said)).toEqual(duties)
})

test('a settled duty stays the very same, and a list said anew keeps what it leaves unsaid', () => {
  // toBe asks for the same object, not an equal one: settledDuty returns its argument when there
  // is nothing to strip.
  expect(settledDuty(hire)).toBe(hire)
  // pay is not in the new list and goes; hire keeps its certainty because its letter is still R.
  expect(dutiesReplaced([hire, pay], [{ responsibility: 'hire', raci: 'R' }])).toEqual([hire])
})

test('a letter goes round R, A, C, I and nothing', () => {
  expect([undefined, 'R', 'A', 'C', 'I'].map((letter) => nextRaci(letter as Raci | undefined))).toEqual([
    'R',
    'A',
    'C',
    'I',
    undefined,
  ])
})

test('responsibilities are told by group, and those that lack one accountable role are found', () => {
  const roles = [
    { id: 'lead', name: 'Lead', duties: [hire, pay] },
    { id: 'boss', name: 'Boss', duties: [{ responsibility: 'hire', raci: 'A' }] },
  ] as const
  // Group names are trimmed, so 'People ' and 'People' become one group, while ' ' counts as none
  // and comes last.
  const responsibilities = [
    { id: 'fire', name: 'Fire', group: ' ' },
    { id: 'hire', name: 'Hire', group: 'People ' },
    { id: 'pay', name: 'Pay', group: 'Money' },
    { id: 'plan', name: 'Plan', group: 'People' },
  ]
  const told = responsibilityGroups(responsibilities).map(({ group, responsibilities: each }) => [
    group,
    ...each.map(({ id }) => id),
  ])
  expect(told).toEqual([
    ['People', 'hire', 'plan'],
    ['Money', 'pay'],
    ['', 'fire'],
  ])
  // hire has boss and pay has lead as its one A; the R that lead has in hire does not count.
  expect(accountabilityGaps(responsibilities, roles).map(({ responsibility }) => responsibility.id)).toEqual([
    'fire',
    'plan',
  ])
  expect(responsibleFor(roles, 'pay').map(({ id }) => id)).toEqual(['lead'])
})

test('a slot says its own lines in place of those of its role', () => {
  const lead = {
    id: 'lead',
    name: 'Lead',
    duties: [],
    reportsTo: [
      { kind: 'dotted', role: 'coach' },
      { kind: 'solid', role: 'boss' },
    ],
  } as const
  const slot = { role: 'lead', min: 1, reportsTo: [{ kind: 'solid', role: 'coach' }] } as const
  // A solid line without a role still displaces the solid line of the role, so only the dotted one
  // is left.
  const nested = { ...slot, reportsTo: [{ kind: 'solid' }] } as const
  const solid = { kind: 'solid', role: 'coach', source: 'type' }
  const dotted = { kind: 'dotted', role: 'coach', source: 'role' }

  expect(linesHolding(slot, lead)).toEqual([solid, dotted])
  expect(linesHolding(nested, lead)).toEqual([dotted])
  // The line of the role comes once, though two slots are for that role, and nested adds none
  // because it names no role.
  expect(
    linesInto([{ id: 'team', name: 'Team', within: [], slots: [slot, nested] }], [lead], 'coach'),
  ).toEqual([
    { line: lead.reportsTo[0], from: 'lead', source: 'role' },
    { line: slot.reportsTo[0], from: 'lead', source: 'type', typeId: 'team' },
  ])
})
