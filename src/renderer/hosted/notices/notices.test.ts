/*
 * Checks two notifiers that tell their listeners no more than needed: one holds facts about a
 * person's work on a server, the other passes on that scopes were changed. Each test is one
 * ordered run, so an expected count includes the calls made before it.
 */
import { expect, test, vi } from 'vitest'

import { hostedNotices } from './hostedNotices.ts'
import { scopeWatching } from './scopeWatching.ts'

test('whoever shows the notices is told only of what is new', () => {
  const notices = hostedNotices()
  const told = vi.fn()
  notices.onChange(told)
  notices.refused('Too old.')
  notices.refused('Too old.')
  notices.dropped(0)
  expect(told).toHaveBeenCalledTimes(1)

  notices.notKeptOne()
  notices.dropped(2)
  // settled() resets the unkept count and the refusal, but the two changes given up stay counted.
  notices.settled()
  expect([notices.notKept(), notices.refusal(), notices.cleared()]).toEqual([0, undefined, 2])
  expect(told).toHaveBeenCalledTimes(4)
})

test('the tree is read again once for a burst of changes, and not while the server is away', () => {
  vi.useFakeTimers()
  const watching = scopeWatching()
  const told: string[] = []
  watching.changes('sales', () => told.push('sales'))
  watching.changes('north', () => told.push('north'))
  const stop = watching.changes('', () => told.push('tree'), true)

  watching.changedScope('sales')
  watching.treeChanged()
  expect(told).toEqual(['sales'])
  vi.runAllTimers()
  expect(told).toEqual(['sales', 'tree'])

  watching.treeChanged()
  watching.connection(false)
  // The timer set before the connection went down finds it down and leaves the tree owed, while a
  // single scope is told at once regardless.
  watching.changedScope('north')
  vi.runAllTimers()
  expect(told).toEqual(['sales', 'tree', 'north'])
  watching.connection(true)
  vi.runAllTimers()
  expect(told.at(-1)).toBe('tree')

  stop()
  watching.treeChanged()
  vi.runAllTimers()
  expect(told).toHaveLength(4)
})
