import { expect, test } from 'vitest'

import { conflictOf } from './conflict.ts'
import type { PendingStep } from './pendingStep.ts'
import { pendingWork } from './pendingWork.ts'

const rename = (name: string) => ({ type: 'project.settings', patch: { name } })
const step = (changeId: string, more: Partial<PendingStep> = {}): PendingStep => ({
  scope: 'sales',
  changeId,
  stepId: `entry of ${changeId}`,
  base: 1,
  command: rename(changeId),
  at: 5,
  account: 'ada',
  ...more,
})
const idsOf = (changes: readonly { readonly changeId: string }[]) => changes.map(({ changeId }) => changeId)
const theirs = { scope: 'sales', seq: 2, stepId: 'x', command: rename('x'), by: 'bob', at: 6 }

/** The work with these steps, and how often its listeners have been told since. */
function workWith(...steps: PendingStep[]) {
  const work = pendingWork()
  for (const each of steps) work.add(each)
  let told = 0
  work.onChange(() => (told += 1))
  return { work, told: () => told }
}

test('steps keep the order in which they were made, those of an earlier page first', () => {
  const { work } = workWith(step('a'), step('b'))
  work.add(step('a', { base: 9 }))
  work.recovered([step('old'), step('b', { base: 7 }), step('older')])
  expect(work.pending().map(({ changeId, base }) => [changeId, base])).toEqual([
    ['old', 1],
    ['older', 1],
    ['a', 9],
    ['b', 1],
  ])
})

test('a step waits, is under way, is refused for now, goes out once more and is gone', () => {
  const { work, told } = workWith(step('a'), step('b'))
  work.advance('a', 'sent')
  work.advance('a', 'sent')
  work.advance('b', 'sent')
  work.advance('a', undefined)
  expect(work.pending().map(({ state }) => state)).toEqual([undefined, 'sent'])
  work.advance('b', 'held')
  work.advance('b', undefined, 4)
  expect(work.pending()[1]).toStrictEqual(step('b', { base: 4 }))
  expect(work.acknowledge('b')?.base).toBe(4)
  expect(work.acknowledge('b')).toBeUndefined()
  expect(idsOf(work.pending())).toEqual(['a'])
  expect(told()).toBe(6)
})

test('a refused step is a conflict from the same moment on, and only once', () => {
  const { work } = workWith(step('a'))
  const seen: number[][] = []
  work.onChange(() => seen.push([work.pending().length, work.unresolved().length]))
  const conflict = conflictOf(step('a'), 'command.overlap')
  work.refuse(conflict)
  work.refuse(conflict)
  work.restore([conflict, conflictOf(step('b', { scope: '' }), 'agent.readOnly')])
  expect(seen).toEqual([
    [0, 1],
    [0, 2],
  ])
  expect(work.unresolved().map(({ scope }) => scope)).toEqual(['sales', ''])
  expect(work.unresolvedOn('').map(({ reason, account }) => [reason, account])).toEqual([
    ['agent.readOnly', 'ada'],
  ])
  expect(work.unresolvedOn(undefined)).toEqual([])
})

test('a conflict is explained by the steps it lost to', () => {
  const { work } = workWith()
  const first = conflictOf(step('a'), 'command.overlap')
  work.refuse(first)
  expect([work.explain('a', [theirs]), work.explain('gone', [])]).toEqual([true, false])
  work.amend('a', rename('z'))
  expect(work.unresolved()).toEqual([{ ...first, command: rename('z'), competing: [theirs] }])
  expect(first.competing).toEqual([])
})

test('an answer that did not land stays marked until the conflict is gone', () => {
  const { work, told } = workWith(step('c'))
  work.restore(['a', 'b'].map((id) => conflictOf(step(id), 'command.overlap')))
  work.cannotSettle('a', 'refused')
  work.cannotSettle('a', 'refused')
  work.cannotSettle('gone', 'refused')
  expect(idsOf(work.unsettleable())).toEqual(['a'])
  expect(told()).toBe(2)
  work.settle('a')
  work.restore([conflictOf(step('a'), 'command.overlap')])
  expect(work.unsettleable()).toEqual([])
  expect(idsOf(work.settle('a', 'c', 'b'))).toEqual(['b', 'a'])
  expect(idsOf(work.pending())).toEqual(['c'])
})

test('after a gap a scope is unread until it was read, and what waits goes on', () => {
  const { work, told } = workWith(step('a'))
  work.gap('sales')
  expect([work.isUnread('sales'), work.isUnread('it'), idsOf(work.pending())]).toEqual([true, false, ['a']])
  work.wasRead('sales')
  work.wasRead('sales')
  expect([work.isUnread('sales'), told()]).toEqual([false, 1])
})

test.each([
  { what: 'nothing', steps: [], status: 'dirty', said: 'clean' },
  { what: 'a step that waits', steps: [step('a')], status: 'conflict', said: 'dirty' },
  { what: 'a step under way', steps: [step('a', { state: 'sent' })], status: 'clean', said: 'saving' },
  {
    what: 'a tidying under way',
    steps: [step('a', { state: 'sent', unattended: true })],
    status: 'clean',
    said: 'clean',
  },
  {
    what: 'a refused tidying',
    steps: [step('a', { state: 'held', unattended: true })],
    status: 'clean',
    said: 'dirty',
  },
  { what: 'a change elsewhere', steps: [step('a')], status: 'external-changed', said: 'external-changed' },
] as const)('with $what the work is $said', ({ steps, status, said }) => {
  expect(workWith(...steps).work.statusOf({ status })).toBe(said)
})

test('with a conflict the work is not saved', () => {
  const { work } = workWith()
  work.refuse(conflictOf(step('a'), 'command.overlap'))
  expect(work.statusOf({ status: 'clean' })).toBe('dirty')
})

test('what waits for a scope goes along with it, and not with another that stands there now', () => {
  const { work, told } = workWith(
    step('a', { scopeId: 's' }),
    step('b', { scope: 'hr', scopeId: 'h' }),
    step('old'),
  )
  work.restore([conflictOf(step('c', { scopeId: 's' }), 'command.overlap')])
  const paths = new Map([
    ['s', 'ops/sales'],
    ['new', 'sales'],
    ['h', 'hr'],
  ])
  work.filed(paths)
  work.filed(paths)
  expect(work.pending().map(({ scope }) => scope)).toEqual(['ops/sales', 'hr', 'sales'])
  expect(work.unresolved().map(({ scope }) => scope)).toEqual(['ops/sales'])
  expect(told()).toBe(2)
})
