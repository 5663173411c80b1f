import { act, renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import type {
  IndexChanges,
  IndexedScope,
  IndexRepository,
} from '#renderer/model/repositories/repositories.ts'

import { useTreeIndex } from './useTreeIndex.ts'

const scope = (id: string, address = id): IndexedScope => ({
  id,
  address,
  model: { elements: [], relations: [] },
})

/** Each reading waits until it is let go. */
function openIndex() {
  const waiting: ((changes?: IndexChanges | Error) => void)[] = []
  const since = vi.fn<IndexRepository['since']>(
    () =>
      new Promise((resolve, reject) => {
        waiting.push((changes) => (changes instanceof Error ? reject(changes) : resolve(changes)))
      }),
  )
  const read = vi.fn<IndexRepository['read']>(async () => ({
    revision: 'r1',
    scopes: [scope('a'), scope('b')],
  }))
  const index = { id: 'test', read, since }
  const failed = vi.fn()
  let tell = () => {}
  const changes = vi.fn((_address: string, changed: () => void) => {
    tell = changed
    return () => {}
  })
  const { result } = renderHook(() => useTreeIndex(index, changes, failed))
  const answer = (with_?: IndexChanges | Error) => act(async () => waiting.shift()?.(with_))
  return { result, read, since, failed, changed: () => tell(), answer }
}

test('after the first reading only what changed is read, and once for all that came meanwhile', async () => {
  const { result, read, since, changed, answer } = openIndex()
  await act(async () => {})
  const first = result.current.index
  expect([first.scopes(), result.current.answered]).toEqual([['a', 'b'], 1])

  changed()
  changed()
  changed()
  await answer({ revision: 'r2', changed: [], removed: [] })
  expect(result.current.index).toBe(first)
  await answer({ revision: 'r3', changed: [scope('c'), scope('b', 'b2')], removed: ['a'] })
  expect(result.current.index.scopes()).toEqual(['b2', 'c'])
  expect(result.current.answered).toBe(3)
  expect([read.mock.calls.length, since.mock.calls]).toEqual([1, [['r1'], ['r2']]])
})

test('a failed reading leaves what was read, and a source that lost count is read whole', async () => {
  const { result, read, failed, changed, answer } = openIndex()
  await act(async () => {})
  changed()
  await answer(new Error('offline'))
  expect(failed).toHaveBeenCalledWith('index', new Error('offline'))
  expect(result.current.index.scopes()).toEqual(['a', 'b'])

  changed()
  await answer(undefined)
  expect(read).toHaveBeenCalledTimes(2)
})
