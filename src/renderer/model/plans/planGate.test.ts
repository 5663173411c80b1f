import { expect, test } from 'vitest'

import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import type { Transition, TransitionStatus } from '../kinds/transition.ts'
import { planBodyTemplate } from './planBodyTemplate.ts'
import { movesWith, shiftDays } from './planDays.ts'
import { openPlanItems, planGate, type PlanGateContext } from './planGate.ts'
import { nextPlanNumber, statusPatch, transitionLabel, transitionsFrom } from './planStatus.ts'

const plan: Transition = {
  id: 'p',
  number: 12,
  title: 'Move on',
  status: 'draft',
  from: '2025-03-01',
  to: '2025-09-01',
  owner: 'Ada',
  elements: [
    { elementId: 'new', role: 'introduces' },
    { elementId: 'old', role: 'retires' },
  ],
  decisions: ['yes'],
  milestones: [
    { date: '2025-03-31', name: 'Pilot' },
    { date: '', name: 'Some day' },
  ],
  moves: [{ unitId: 'desk', on: '2025-05-01' }],
  body: '',
}
const context: PlanGateContext = {
  decisions: [{ id: 'yes', status: 'accepted' }],
  today: '2025-03-01',
  element: (id) => ({ lifecycleDates: id === 'new' ? { live: '2025-06-01' } : { retired: '2025-06-01' } }),
  unported: () => 0,
}

test.each<{
  what: string
  said?: Partial<Transition>
  in?: Partial<PlanGateContext>
  to?: TransitionStatus
  open: readonly string[]
}>([
  { what: 'that says all it must', open: [] },
  {
    what: 'that says nothing',
    said: { from: '2025-10-01', owner: ' ', elements: [], moves: [], decisions: ['lost'] },
    open: ['window', 'owner', 'names', 'decisions'],
  },
  { what: 'that only moves a unit', said: { elements: [] }, open: [] },
  {
    what: 'with a decision that may lie where nobody can read',
    said: { decisions: ['lost'] },
    in: { partial: true },
    open: [],
  },
  {
    what: 'that begins later',
    said: { status: 'agreed', from: '2025-03-02' },
    to: 'running',
    open: ['started'],
  },
  {
    what: 'whose applications have no days',
    said: { status: 'running' },
    in: { element: () => undefined, unported: () => 2 },
    to: 'done',
    open: ['introducedLive', 'retiredDated', 'interfacesPorted'],
  },
  { what: 'that is done', said: { status: 'done' }, to: 'running', open: [] },
])('a plan $what lacks $open', ({ said, in: here, to = 'agreed', open }) => {
  expect(openPlanItems(planGate({ ...plan, ...said }, to, { ...context, ...here }))).toEqual(open)
})

test('a plan that is done keeps the day until it runs again', () => {
  expect(transitionsFrom('done')).toEqual(['running'])
  expect(statusPatch({ status: 'running' }, 'done', '2025-09-01')).toEqual({
    status: 'done',
    doneOn: '2025-09-01',
  })
  expect(Object.entries(statusPatch({ status: 'done' }, 'running', ''))).toContainEqual(['doneOn', undefined])
})

test('a plan moves in time with all its days, and leaves alone what is none', () => {
  expect(shiftDays(plan, -31)).toEqual({
    ...plan,
    from: '2025-01-29',
    to: '2025-08-01',
    milestones: [{ date: '2025-02-28', name: 'Pilot' }, plan.milestones[1]],
    moves: [{ unitId: 'desk', on: '2025-03-31' }],
  })
})

test('a plan moves each unit once, and its moves stand by day', () => {
  const moves = movesWith(plan.moves, 'it', { parentId: 'top', on: '2025-04-01' })
  expect(moves?.map(({ unitId }) => unitId)).toEqual(['it', 'desk'])
  expect(movesWith(moves, 'it', { on: '2025-06-01' })?.map(({ unitId }) => unitId)).toEqual(['desk', 'it'])
  expect(movesWith(plan.moves, 'desk')).toBeUndefined()
})

test('a new plan has the next number and a text to fill in', () => {
  expect(transitionLabel({ number: nextPlanNumber([plan, { number: 3 }]) })).toBe('TR-0013')
  expect(planBodyTemplate(DEFAULT_TRANSLATE)).toMatch(
    /^## Goal\n\n[^]*case\n\n```business-case\n[^]*```\n\n## Risks/,
  )
})
