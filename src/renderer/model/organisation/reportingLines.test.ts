/*
 * Checks which reporting lines hold on one day and where they land, from what slot, role, unit and
 * holder say. The table cases build a small organisation through `linesOfA`, which returns the
 * lines of unit `a` as short strings, so a case reads as source, kind, state and landing place.
 * Two further tests cover a holder's own lines and the editing of a unit's own lines.
 */
import { expect, test } from 'vitest'

import { holds, organisationOf } from '../../../../test/drivers/organisationOf.ts'
import type { SaidLine, UnitLine } from '../kinds/reportingLine.ts'
import { unitLinesWith, unitLinesWithout } from './ownLines.ts'
import { everyLineOn, linesOfHolder, type ReportingLine } from './reportingLines.ts'

const DAY = '2025-06-01'

/** Two teams under a division, each with a member; heads stand where the case says. */
const linesOfA = (said: {
  readonly bySlot?: readonly SaidLine[]
  readonly byRole?: readonly SaidLine[]
  readonly byUnit?: readonly UnitLine[]
  readonly heads?: readonly string[]
}) => {
  // An extra slot is enough to make a unit a landing place, since lines of the model look for
  // slots and not for holders; nobody is assigned in this organisation.
  const head = (id: string) => (said.heads?.includes(id) ? { extraSlots: [{ role: 'head', min: 1 }] } : {})
  const organisation = organisationOf({
    roles: { head: {}, member: { reportsTo: said.byRole ?? [] } },
    unitTypes: {
      team: { slots: [{ role: 'member', min: 0, reportsTo: said.bySlot ?? [] }] },
      division: {},
    },
    units: {
      division: { unitTypeId: 'division', ...head('division') },
      a: { parentId: 'division', ...head('a'), reportingLines: said.byUnit ?? [] },
      b: { parentId: 'division', ...head('b') },
      gone: { ...head('gone'), lifecycleDates: { retired: DAY } },
    },
  })
  // Parts that a state lacks come out as false and are filtered away before the candidates are
  // flattened, so a dangling line ends at its state and an ambiguous one lists its units.
  const told = ({ source, state, ...line }: ReportingLine) =>
    [source, line.kind, state, 'to' in line && line.to.unitId, 'candidates' in line && line.candidates]
      .filter(Boolean)
      .flat()
      .join(' ')
  // `b` is a team with the same `member` slot and gets lines of its own, which would otherwise mix
  // with those of `a`.
  return everyLineOn(organisation, DAY)
    .filter(({ unitId }) => unitId === 'a')
    .map(told)
}

const toHead: SaidLine = { kind: 'solid', role: 'head' }
/**
 * The last day is the one before `DAY`, so such a line has just stopped running.
 */
const ended = { until: '2025-05-31' }
const to = { scope: '', role: 'head' }

// The search goes up first: with heads in `division` and `b`, the line of `a` lands at `division`
// and never weighs `b`. With heads in `a` and `b` none is above, and `a` itself counts because
// `head` is not the role reporting, so two candidates remain. When `member` reports to `member`,
// `a` is left out and `b` is the one left. `gone` retires on `DAY` and so is no landing place,
// neither by search nor when named.
test.each<{ what: string; said: Parameters<typeof linesOfA>[0]; lines: readonly string[] }>([
  { what: 'nothing said is no line', said: { heads: ['division'] }, lines: [] },
  {
    what: 'a line lands at the nearest unit above with the role',
    said: { byRole: [toHead], heads: ['division', 'b'] },
    lines: ['role solid lands division'],
  },
  {
    what: 'with none above, at the only other one',
    said: { byRole: [toHead], heads: ['b', 'gone'] },
    lines: ['role solid lands b'],
  },
  {
    what: 'or at none of several',
    said: { byRole: [toHead], heads: ['a', 'b'] },
    lines: ['role solid ambiguous a b'],
  },
  {
    what: 'a role that nobody has room for is missed',
    said: { byRole: [toHead] },
    lines: ['role solid dangling'],
  },
  {
    what: 'within the unit it looks nowhere else',
    said: { byRole: [{ ...toHead, within: true }], heads: ['division'] },
    lines: ['role solid dangling'],
  },
  {
    what: 'a role does not report to itself within its unit',
    said: { byRole: [{ kind: 'solid', role: 'member', within: true }] },
    lines: ['role solid dangling'],
  },
  {
    what: 'its own role is looked for elsewhere',
    said: { byRole: [{ kind: 'solid', role: 'member' }] },
    lines: ['role solid lands b'],
  },
  {
    what: 'the slot speaks before the role, each kind by itself',
    said: { bySlot: [{ ...toHead, kind: 'dotted' }], byRole: [toHead], heads: ['b'] },
    lines: ['role solid lands b', 'type dotted lands b'],
  },
  {
    what: 'an ended line of the slot still hides that of the role',
    said: { bySlot: [{ ...toHead, ...ended }], byRole: [toHead], heads: ['b'] },
    lines: [],
  },
  {
    what: 'a slot by nesting takes the line of the role away',
    said: { bySlot: [{ kind: 'solid' }], byRole: [toHead], heads: ['b'] },
    lines: ['type solid nesting'],
  },
  { what: 'and is no line where the role says none', said: { bySlot: [{ kind: 'solid' }] }, lines: [] },
  {
    what: 'the unit speaks before both',
    said: { byUnit: [{ role: 'member', kind: 'solid', to: { ...to, unit: 'b' } }], byRole: [toHead] },
    lines: ['unit solid lands b'],
  },
  {
    what: 'a line of the unit without an end is one by nesting',
    said: { byUnit: [{ role: 'member', kind: 'dotted' }], byRole: [toHead], heads: ['b'] },
    lines: ['unit solid nesting'],
  },
  {
    what: 'a unit that is gone is not landed at',
    said: { byUnit: [{ role: 'member', kind: 'solid', to: { ...to, unit: 'gone' } }] },
    lines: ['unit solid dangling'],
  },
])('$what', ({ said, lines }) => {
  // The order counts as well: solid comes before dotted, whichever source said it.
  expect(linesOfA(said)).toEqual(lines)
})

test('a holder’s own line takes the place of that of its kind, for them alone', () => {
  const ada = holds('ada', 'member', 'a', { reportsTo: [{ kind: 'dotted', to: { ...to, unit: 'b' } }] })
  const bob = holds('bob', 'member', 'a')
  const organisation = organisationOf({
    roles: { head: {}, member: { reportsTo: [toHead, { ...toHead, kind: 'dotted' }] } },
    units: { a: {}, b: {}, top: { extraSlots: [{ role: 'head', min: 1 }] } },
    assignments: [ada, bob],
  })
  const linesOf = (holder: typeof ada) =>
    linesOfHolder(organisation, holder, DAY).map(({ kind, source }) => `${kind} ${source}`)
  // Own lines are looked through before those of the position, kind by kind, so Ada's dotted line
  // replaces one and her solid line still comes from the role. `b` needs no `head` slot, as a
  // named target has only to stand on the day.
  expect([ada, bob].map(linesOf)).toEqual([
    ['solid role', 'dotted person'],
    ['solid role', 'dotted role'],
  ])
})

test('a unit has one line of its own for each role and kind', () => {
  const dotted: UnitLine = { role: 'member', kind: 'dotted', to: { ...to, unit: 'b' } }
  const solid: UnitLine = { ...dotted, kind: 'solid' }
  // Without an end the line counts as solid, although it says dotted. It therefore replaces
  // `solid` below, stands beside `dotted`, and goes when the solid line is taken away.
  const nesting: UnitLine = { role: 'member', kind: 'dotted' }
  expect(unitLinesWith([solid, dotted], nesting)).toEqual([nesting, dotted])
  expect(unitLinesWith([nesting], dotted)).toEqual([nesting, dotted])
  expect(unitLinesWithout([nesting, dotted], 'member', 'solid')).toEqual([dotted])
})
