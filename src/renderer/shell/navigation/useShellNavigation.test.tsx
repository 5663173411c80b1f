import { act, renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { readScope } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'

import { useShellNavigation } from './useShellNavigation.ts'

async function navigate(made: readonly string[] = [], more: { writable?: boolean; known?: string } = {}) {
  const { scopes } = memoryRepositories()
  for (const path of made) await scopes.create(path, { name: path })
  const failed = vi.fn()
  const writePreference = vi.fn(async () => {})
  const nothing = vi.fn()
  const given = {
    scopes,
    changes: undefined,
    prefs: { writePreference },
    failedRef: { current: failed },
    refreshTree: vi.fn(),
    refreshIndex: vi.fn(),
    writable: () => more.writable ?? true,
    idOf: (path: string) => (path === more.known ? 'gone' : undefined),
  }
  const { result } = renderHook(() => useShellNavigation(given))
  const at = () => result.current.project?.path ?? `home:${result.current.home}`
  const settled = () => vi.waitFor(() => act(async () => {}))
  return { scopes, nav: result, at, nothing, failed, writePreference, settled }
}

const listed = async (scopes: ScopeRepository, path: string) => (await readScope(scopes, path)) !== undefined

test.each([
  { path: 'a/b', page: { page: 'observations' }, lands: 'a/b', made: true },
  { path: 'a/b', page: { page: 'observations' }, writable: false, lands: 'a/b', made: false },
  { path: 'a/b', page: { page: 'board' }, lands: 'home:a/b', made: false },
  { path: 'a/b', page: { page: 'board', id: 'x' }, lands: 'home:', made: false, nothing: 1 },
  { path: 'a/b', page: undefined, lands: 'home:', made: false, nothing: 1 },
  // Somebody removed it while it was still listed here.
  { path: 'a/b', page: { page: 'observations' }, known: 'a/b', lands: 'home:', made: false, nothing: 1 },
])('opening a scope that is not there at $page lands at $lands', async ({ path, page, lands, ...more }) => {
  const { scopes, nav, at, nothing, settled } = await navigate([], more)
  await act(async () => nav.current.openScopeAt(path, page, { nothing }))
  await settled()
  expect([at(), await listed(scopes, path), nothing.mock.calls.length]).toEqual([
    lands,
    more.made,
    more.nothing ?? 0,
  ])
})

test('of two moves the one asked for last lands, however long the first takes', async () => {
  const { scopes, nav, at, nothing, settled, writePreference } = await navigate(['slow', 'quick'])
  const state = scopes.state.bind(scopes)
  let letGo = () => {}
  const held = new Promise<void>((resolve) => {
    letGo = resolve
  })
  const slow = (await readScope(scopes, 'slow'))?.id
  vi.spyOn(scopes, 'state').mockImplementation(async (id) => {
    if (id === slow) await held
    return state(id)
  })

  await act(async () => {
    nav.current.openScopeAt('slow', { page: 'roadmap' }, { nothing })
    nav.current.openScopeAt('quick', { page: 'roadmap' })
  })
  await settled()
  letGo()
  await vi.waitFor(() => expect(nothing).toHaveBeenCalled())
  expect(at()).toBe('quick')
  expect(writePreference.mock.calls).toEqual([[{ lastScope: 'quick' }]])
})

test('a scope that would not read says so, and one that is gone is left when read again', async () => {
  const { scopes, nav, at, nothing, failed, settled } = await navigate(['sales'])
  await act(async () => nav.current.openScopeAt('sales', { page: 'roadmap' }))
  await settled()
  const id = nav.current.project?.id ?? ''
  await scopes.remove(id)
  await act(async () => nav.current.reloadOpenProject())
  await settled()
  expect(at()).toBe('home:')

  vi.spyOn(scopes, 'tree').mockRejectedValue(new Error('offline'))
  await act(async () => nav.current.openScopeAt('sales', undefined, { nothing }))
  await settled()
  expect(nothing).toHaveBeenCalled()
  expect(failed).toHaveBeenCalledWith('openScopeAt', new Error('offline'), 'picker.loadFailed')
})
