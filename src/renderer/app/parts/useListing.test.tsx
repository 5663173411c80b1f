import { act, renderHook, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'

import { useListing } from './useListing.ts'

test('scopes that others make are listed, once for many changes', async () => {
  const { scopes } = memoryRepositories()
  const listed = vi.spyOn(scopes, 'tree')
  let tell = () => {}
  const changes = (_address: string, changed: () => void) => ((tell = changed), () => {})
  const { result } = renderHook(() => useListing(scopes, changes, vi.fn()))
  await waitFor(() => expect(result.current.listed).toBe(true))

  await ensureScope(scopes, 'sales', { name: 'Sales' })
  listed.mockClear()
  tell()
  tell()
  await waitFor(() => expect(result.current.tree.children).toMatchObject([{ name: 'Sales' }]))
  expect(listed).toHaveBeenCalledTimes(1)
})

test('a scope that others have moved is found from where it was', async () => {
  const { scopes } = memoryRepositories()
  const id = await ensureScope(scopes, 'sales', { name: 'Sales' })
  const { result } = renderHook(() => useListing(scopes, undefined, vi.fn()))
  await waitFor(() => expect(result.current.listed).toBe(true))
  await ensureScope(scopes, 'shops', { name: 'Shops' })
  await scopes.move(id, 'shops/sales')
  act(() => result.current.refresh())
  await waitFor(() => expect(result.current.nowAt('sales')).toBe('shops/sales'))
  expect(result.current.nowAt('never')).toBe('never')
})

test('a source that is out of reach is asked once it is back', async () => {
  const { scopes } = memoryRepositories()
  const listed = vi.spyOn(scopes, 'tree')
  let isUp = false
  let tell = () => {}
  const changes = (_address: string, changed: () => void) => ((tell = changed), () => {})
  const { result } = renderHook(() => useListing(scopes, changes, vi.fn(), { connected: () => isUp }))
  expect(listed).not.toHaveBeenCalled()

  isUp = true
  tell()
  await waitFor(() => expect(result.current.listed).toBe(true))
})

test('what does not list is asked again until it does, and told once', async () => {
  vi.useFakeTimers()
  const { scopes } = memoryRepositories()
  const listed = vi.spyOn(scopes, 'tree').mockRejectedValue(new Error('away'))
  const failed = vi.fn()
  const { result } = renderHook(() => useListing(scopes, undefined, failed))
  const aMinute = () => act(() => vi.advanceTimersByTimeAsync(60_000))
  for (let minute = 0; minute < 3; minute++) await aMinute()
  expect(listed.mock.calls.length).toBeGreaterThan(2)
  expect(failed).toHaveBeenCalledTimes(1)

  listed.mockRestore()
  await aMinute()
  expect(result.current.listFailed).toBe(false)
})
