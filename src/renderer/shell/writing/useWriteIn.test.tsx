/*
 * Runs the hook over repositories in memory and checks the order of its gates: permission comes
 * first, then the write, and the tree callback follows only a write that succeeded.
 */
import { renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'
import { addDuty } from '#test/drivers/storeContract.ts'

import { useWriteIn } from './useWriteIn.ts'

test('the tree hears of a write that changed something, and who may change nothing writes nothing', async () => {
  const { scopes } = repositoriesIn(new MemoryStore(), 'memory', 'me')
  await ensureScope(scopes, 'a', { name: 'a' })
  const onTreeChanged = vi.fn()
  let mayChange = false
  const given = { scopes, writable: () => true, mayChange: () => mayChange, onTreeChanged }
  const { result } = renderHook(() => useWriteIn(given))

  const change = vi.fn(() => [addDuty('pay')])
  expect(await result.current('a', change)).toEqual({ ok: false, reason: 'readOnly' })
  expect(change).not.toHaveBeenCalled()

  // The hook is not rendered again: permission is asked at each call. An empty list of commands
  // then answers 'unchanged', which must not reach the tree callback.
  mayChange = true
  expect(await result.current('a', () => [])).toEqual({ ok: false, reason: 'unchanged' })
  expect(onTreeChanged).not.toHaveBeenCalled()
  expect(await result.current('a', change)).toEqual({ ok: true })
  expect(onTreeChanged).toHaveBeenCalledOnce()
})
