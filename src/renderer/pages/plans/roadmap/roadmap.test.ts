/*
 * Tests the pure functions behind the roadmap: the range in view, the lifecycle phases, the order
 * of rows, the overlap of old and new, and the grouping of connections by plan. Small builders
 * make the records, with the id doubling as the name so that expected values stay readable. Days
 * are fixed texts, so no result depends on the clock.
 */
import { expect, test } from 'vitest'

import type { Element } from '#renderer/model/kinds/element.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { PlanRole, Transition } from '#renderer/model/kinds/transition.ts'
import { portsOf } from '#renderer/model/plans/interfacePorts.ts'

import { connectionGroups } from './connectionsByPlan.ts'
import { spansFor } from './lifecycleSpans.ts'
import { rangeOf, roadmapOf } from './roadmapOf.ts'
import { shadowRunOf } from './shadowRun.ts'

/**
 * A month's end, which brings out the rollover in the ranges: a month later would be 31 April, and
 * the expected day is 1 May.
 */
const TODAY = '2026-03-31'

/**
 * The dates key is left out altogether when no dates are given, rather than set to undefined.
 */
const element = (id: string, lifecycleDates?: Element['lifecycleDates']): Element => ({
  id,
  kind: 'application',
  name: id,
  lifecycle: 'live',
  ...(lifecycleDates && { lifecycleDates }),
})
const line = (id: string, sourceId: string, targetId: string, more: Partial<Relation> = {}): Relation => ({
  id,
  type: 'flow',
  sourceId,
  targetId,
  ...more,
})
/**
 * Roles are keyed by element id, so a test plan gives an element one role at most.
 */
const plan = (id: string, roles: Readonly<Record<string, PlanRole>>): Transition => ({
  id,
  number: 1,
  title: id,
  status: 'running',
  elements: Object.entries(roles).map(([elementId, role]) => ({ elementId, role })),
  decisions: [],
  milestones: [],
  body: '',
})

// With no days the range reaches six months to either side of today. Otherwise it leaves a month
// around the outermost days, so 2026-06-30 gives 2026-07-30. The day 9999-12-31 stands for no end
// and must not stretch the range, which then ends a month after today.
test.each([
  { what: 'only today', days: [], from: '2025-10-01', to: '2026-10-01' },
  { what: 'days far apart', days: ['2025-01-31', '2026-06-30'], from: '2024-12-31', to: '2026-07-30' },
  { what: 'an end for ever', days: ['2025-01-31', '9999-12-31'], from: '2024-12-31', to: '2026-05-01' },
])('the range over $what', ({ days, from, to }) => {
  expect(rangeOf(days, TODAY)).toEqual({ from, to })
})

// A start before the first day shows up as the phase already running. Where retiring and retired
// fall on the same day, the earlier phase would last no time and is dropped, so live runs straight
// up to retired.
test.each<{ dates: Element['lifecycleDates']; says: readonly string[] }>([
  { dates: { live: '2020-01-01' }, says: ['live 2026-01-01'] },
  { dates: { retired: '2026-06-01' }, says: ['live 2026-01-01 2026-06-01', 'retired 2026-06-01'] },
  {
    dates: { retiring: '2026-06-01', retired: '2026-06-01' },
    says: ['live 2026-01-01 2026-06-01', 'retired 2026-06-01'],
  },
])('the phases of $dates', ({ dates, says }) => {
  // A last span has no end, and the filter drops the gap, which leaves just the phase and its
  // start.
  const spans = spansFor(element('a', dates), '2026-01-01')
  expect(spans.map(({ phase, from, to }) => [phase, from, to].filter(Boolean).join(' '))).toEqual(says)
})

// The elements none and undated and the connection open have no days, so they get no row. The
// element later is held by the scope and also brought in from sales.
test('the roadmap lists what has days, by its first change, and once what scopes below bring in', () => {
  const later = element('later', { live: '2027-01-01' })
  const reading = roadmapOf(
    {
      elements: [
        element('none'),
        later,
        element('sooner', { retired: '2026-06-01' }),
        element('same', { live: '2020-01-01' }),
      ],
      relations: [
        line('b', 'same', 'gone', { validUntil: '2026-06-01' }),
        line('a', 'same', 'later', { validFrom: '2026-06-01' }),
        line('open', 'same', 'later'),
      ],
    },
    TODAY,
    [
      {
        scope: 'sales',
        transition: plan('initiative', {}),
        elements: [later, element('theirs', { live: '2026-12-01' }), element('undated')],
      },
    ],
  )
  // The rows follow 2020-01-01, 2026-06-01, 2026-12-01 and 2027-01-01. The element later comes
  // once, as the scope's own, so it has no scope below.
  expect(reading.tracks.map((track) => [track.element.id, track.below?.scope])).toEqual([
    ['same', undefined],
    ['sooner', undefined],
    ['theirs', 'sales'],
    ['later', undefined],
  ])
  // Both change on 2026-06-01, and a comes first although b was given first. No element has the id
  // gone, so the id serves as the target's name.
  expect(reading.relations.map(({ relation, targetName }) => [relation.id, targetName])).toEqual([
    ['a', 'later'],
    ['b', 'gone'],
  ])
})

// The new one goes live on 2027-03-01. Retiring the old one that same day leaves no time side by
// side, while one day later gives a run from the first to the second of March.
test.each([
  { retired: '2027-03-01', run: undefined },
  { retired: '2027-03-02', run: { from: '2027-03-01', to: '2027-03-02' } },
])('what retires on $retired runs beside what goes live the day before, or not', ({ retired, run }) => {
  const held = new Map([
    ['new', element('new', { live: '2027-03-01' })],
    ['old', element('old', { retired })],
  ])
  // The plan also retires gone, which is not among the held elements; it must not change the
  // result.
  expect(shadowRunOf(held, plan('a', { new: 'introduces', old: 'retires', gone: 'retires' }))).toEqual(run)
})

// Both plans replace old by new, so each has a claim to the line before and to after, which takes
// its place.
test('a connection belongs to the first plan that moves it', () => {
  const elements = ['old', 'new', 'shop'].map((id) => element(id))
  const relations = [
    line('before', 'old', 'shop', { validUntil: '2026-05-31' }),
    line('after', 'new', 'shop', { validFrom: '2026-06-01' }),
    line('other', 'shop', 'shop', { validFrom: '2026-06-01' }),
  ]
  const plans = [
    plan('first', { old: 'retires', new: 'introduces' }),
    plan('second', { old: 'retires', new: 'introduces' }),
  ]
  const { relations: tracks } = roadmapOf({ elements, relations }, TODAY)
  // The order of the plans decides here, as a line that one plan has claimed is no longer there
  // for the next.
  const { byPlan, inNoPlan } = connectionGroups(
    plans.map((each) => ({ plan: each, ports: portsOf({ elements, relations }, each) })),
    tracks,
  )
  const ids = (each: typeof tracks) => each.map(({ relation }) => relation.id)
  // The second plan finds nothing left to claim and so has no group at all, not an empty one.
  expect(byPlan.map((group) => [group.plan.id, ids(group.ending), ids(group.starting)])).toEqual([
    ['first', ['before'], ['after']],
  ])
  // This line runs from shop to shop and touches neither element that the plans name, so it stays
  // outside them.
  expect(ids(inNoPlan)).toEqual(['other'])
})
