/*
 * Checks that solid reporting lines which would make a position its own manager are refused, and
 * that loops and lines reaching nobody are found. The tests on organisations share one fixture in
 * which desk lies below sales, so its members already answer to the head of sales, and a single
 * line back down closes a loop.
 */
import { expect, test } from 'vitest'

import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import { holds, organisationOf } from '../../../../test/drivers/organisationOf.ts'
import type { LineTarget, UnitLine } from '../kinds/reportingLine.ts'
import { cycleFrom, strongComponents } from './cycles.ts'
import {
  lineRefusalWords,
  refuseNewPlace,
  refusePersonLines,
  refuseRoleLines,
  refuseSlotLine,
  refuseUnitLine,
} from './lineRefusals.ts'
import { reportingFindings, reportingLoops } from './reportingLoops.ts'

const DAY = '2025-06-01'
const LATER = '2025-09-01'
const slots = [
  { role: 'head', min: 1 },
  { role: 'member', min: 0 },
]
const at = (unit: string, role: string, person?: string): LineTarget => ({
  scope: '',
  unit,
  role,
  ...(person && { person }),
})
const line = (role: string, to: LineTarget, more: Partial<UnitLine> = {}): UnitLine => ({
  role,
  kind: 'solid',
  to,
  ...more,
})

/** A desk in sales, and a unit beside; each with a head and members. */
const organisationWith = (lines: Readonly<Record<string, readonly UnitLine[]>> = {}) =>
  organisationOf({
    roles: { head: { manages: true }, member: {} },
    unitTypes: { team: { slots } },
    units: {
      sales: { reportingLines: lines['sales'] ?? [] },
      desk: { parentId: 'sales', reportingLines: lines['desk'] ?? [] },
      beside: { reportingLines: lines['beside'] ?? [] },
    },
    assignments: [holds('ada', 'head', 'sales'), holds('bob', 'member', 'desk')],
  })

const told = (refusal: ReturnType<typeof refuseUnitLine>) =>
  refusal && lineRefusalWords(refusal, organisationWith(), DEFAULT_TRANSLATE, 'en')

/**
 * The first arrow is the line being drawn, the second comes from desk lying below sales; the chain
 * ends where it began.
 */
const upsideDown = 'head in sales → member in desk → head in sales'

test.each([
  { what: 'to a role below is a loop by nesting', by: line('head', at('desk', 'member')), loop: upsideDown },
  {
    what: 'that begins later is a loop from then on',
    by: line('head', at('desk', 'member'), { from: LATER }),
    loop: upsideDown,
    day: '1 Sept 2025',
  },
  { what: 'that is dotted never is', by: line('head', at('desk', 'member'), { kind: 'dotted' }) },
  { what: 'to somewhere else is none', by: line('head', at('beside', 'head')) },
])('a line $what', ({ by, loop, day = '1 Jun 2025' }) => {
  const words = told(refuseUnitLine(organisationWith(), 'sales', by, DAY))
  // Rows without a loop expect undefined, which told passes on when nothing is refused.
  expect(words).toBe(loop && DEFAULT_TRANSLATE('reportingLine.loop', { chain: loop, day }))
})

// The loop through sales is held already and does not count; the line from beside adds none of its
// own.
test('a loop that was there is no reason to refuse another line', () => {
  const held = organisationWith({ sales: [line('head', at('desk', 'member'))] })
  expect(refuseUnitLine(held, 'beside', line('member', at('desk', 'head')), DAY)).toBeUndefined()
})

test('each place where a line is said refuses the same loops', () => {
  const organisation = organisationWith()
  const [ada] = organisation.assignments
  const toMember = { kind: 'solid', role: 'member', within: true } as const
  const own = (unit: string, role: string, person?: string) =>
    refusePersonLines(organisation, ada!, [{ kind: 'solid', to: at(unit, role, person) }], DAY)
  const newSlots = [{ role: 'head', min: 1, reportsTo: [toMember] }, slots[1]!]
  expect([
    refuseRoleLines(organisation, 'head', [toMember], DAY),
    refuseSlotLine(organisation, 'team', newSlots, DAY, [toMember], 'head'),
    own('desk', 'member'),
  ]).toEqual([
    expect.objectContaining({ refusal: 'reportingLine.loop' }),
    expect.objectContaining({ refusal: 'reportingLine.loop' }),
    expect.objectContaining({ refusal: 'reportingLine.loop' }),
  ])
  // A line into the very position it leaves is refused as such, not as a loop. Naming bob does not
  // help a unit line, which speaks for the position as a whole, whereas ada's own line to eva in
  // that same position passes.
  expect([
    refuseRoleLines(organisation, 'member', [toMember], DAY),
    refuseUnitLine(organisation, 'sales', line('head', at('sales', 'head', 'bob')), DAY),
    own('sales', 'head'),
    own('sales', 'head', 'ada'),
  ]).toEqual(Array.from({ length: 4 }, () => ({ refusal: 'reportingLine.self' })))
  expect(own('sales', 'head', 'eva')).toBeUndefined()
})

test('somebody who takes lines of their own into another role closes no loop from there', () => {
  const organisation = organisationWith()
  const [ada, bob] = organisation.assignments
  const held = {
    ...ada!,
    roleId: 'member',
    reportsTo: [{ kind: 'solid' as const, to: at('desk', 'member') }],
  }
  // The place asked for is spread from ada, so her line reaches the check through held. As head of
  // sales she would manage the desk she reports to; as guest she would not, and the same line
  // closes nothing.
  const become = (roleId: string) =>
    refuseNewPlace({ ...organisation, assignments: [held, bob!] }, held, { ...ada!, roleId }, DAY)
  expect(become('head')).toMatchObject({ refusal: 'reportingLine.loop' })
  expect(become('guest')).toBeUndefined()
})

test('findings name each loop once, with its first day, and lines that reach nobody', () => {
  // The head of sales reports to the head of beside from the start, but the way on to the desk
  // opens only on LATER, so DAY has no loop. The move makes December one more day to look at, yet
  // a chain already met is not told twice.
  const organisation = {
    ...organisationWith({
      sales: [line('head', at('beside', 'head')), line('member', at('gone', 'head'))],
      beside: [line('head', at('desk', 'member'), { from: LATER })],
    }),
    moves: [{ unitId: 'beside', parentId: 'sales', on: '2025-12-01' }],
  }
  expect(reportingLoops(organisation, DAY)).toEqual([])
  const findings = reportingFindings(organisation, DAY).map((finding) =>
    finding.kind === 'loop'
      ? [finding.day, ...finding.chain.map(({ unitId, roleId }) => `${roleId} ${unitId}`)]
      : [finding.kind, finding.line.unitId, finding.line.roleId],
  )
  // Loops come first. Nobody holds head in beside, hence vacant; no unit is called gone, hence
  // dangling.
  expect(findings).toEqual([
    [LATER, 'head sales', 'head beside', 'member desk'],
    ['vacant', 'sales', 'head'],
    ['dangling', 'sales', 'member'],
  ])
})

test('cycles are found in groups, the shortest first, however long the way', () => {
  const next = new Map([
    ['a', ['b', 'c']],
    ['b', ['c']],
    ['c', ['a', 'd']],
    ['d', []],
  ])
  expect(strongComponents(next)).toEqual([['d'], ['a', 'b', 'c']])
  // The way back to a over c takes two steps, the one over b three, so b is left out.
  expect(cycleFrom('a', next, ['a', 'b', 'c'])).toEqual(['a', 'c'])
  expect(cycleFrom('d', next, ['d'])).toEqual(['d'])

  // A search that called itself for each key would go 50,000 calls deep here and could exhaust the
  // stack.
  const ring = new Map(
    Array.from({ length: 50_000 }, (_, index) => [`${index}`, [`${(index + 1) % 50_000}`]]),
  )
  expect(strongComponents(ring)).toHaveLength(1)
})
