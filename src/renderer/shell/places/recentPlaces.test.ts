import { expect, test } from 'vitest'

import { frameStore } from '../frame/frameStore.ts'
import { InMemoryPreferencesStore } from '../preferences/inMemoryPreferences.ts'
import { keptPreferences } from '../preferences/keptPreferences.ts'
import { lastViewsFrom, recentFrom, rememberSettled } from './recentPlaces.ts'
import type { Screen } from './screenOf.ts'
import { noteLastView, wayBack } from './wayBack.ts'

const onBoard = (path: string, id: string): Screen => ({
  open: { path, name: path.toUpperCase(), view: { id, name: `Board ${id}`, kind: 'layer7' } },
})

function memory() {
  const kept = keptPreferences(new InMemoryPreferencesStore(), {}, expect.unreachable)
  const remember = rememberSettled({ writePreference: kept.write }, 'folder:/work', () => new Date(0))
  return { remember, recent: () => recentFrom(kept.read(), 'folder:/work') }
}

test('a place is remembered once, the newest first, and a home leaves nothing', () => {
  const { remember, recent } = memory()
  for (const screen of [onBoard('a', '1'), onBoard('a', '1'), { home: { path: '', name: 'Acme' } }])
    remember(screen)
  remember({ ...onBoard('a', '1'), page: { page: 'decisions' } })
  remember(onBoard('a', '1'))
  expect(recent().map(({ page, id }) => [page, id])).toEqual([
    ['board', '1'],
    ['decisions', undefined],
  ])

  remember({ ...onBoard('a', '1'), home: { path: '', name: 'Acme' }, page: { page: 'register' } })
  expect(recent()[0]).toMatchObject({ scope: '', page: 'register', in: 'Acme' })

  for (let id = 0; id < 60; id++) remember(onBoard('a', `${id}`))
  expect(recent()).toHaveLength(50)
})

test('the way back leads to the view last worked in, also after a reload', () => {
  const { remember, recent } = memory()
  const frame = frameStore()
  for (const screen of [onBoard('b', '3'), onBoard('a', '2'), onBoard('a', '1')]) {
    remember(screen)
    noteLastView(frame, screen)
  }
  const afterReload = lastViewsFrom(recent())
  expect(afterReload.lastViews?.['b']?.id).toBe('3')

  const page = { page: 'decisions' }
  const facts = { scopeIs: (path: string) => path !== 'gone' }
  for (const held of [frame.get(), afterReload]) {
    const to = { scope: 'a', page: 'board', id: '1' }
    expect(wayBack(held, onBoard('a', '1'), 'a', facts)).toBeUndefined()
    expect(wayBack(held, { ...onBoard('a', '1'), page }, 'a', facts)).toEqual({ to, name: 'Board 1' })
    expect(wayBack(held, { ...onBoard('b', '3'), page }, 'b', facts)).toEqual({
      to,
      name: 'Board 1',
      in: 'A',
    })

    const home = { home: { path: 'a', name: 'A' } }
    const views = (id: string) => ({ ...facts, homeViews: { scope: 'a', views: [{ id, name: 'Renamed' }] } })
    expect(wayBack(held, home, 'a', views('1'))?.name).toBe('Renamed')
    expect(wayBack(held, home, 'a', views('2'))).toBeUndefined()
    expect(wayBack(held, home, 'a', { scopeIs: () => false })).toBeUndefined()
  }
})
