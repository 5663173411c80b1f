/*
 * Checks how places worked in are turned into entries, stored under one source and read back as a
 * way to return. The tests feed the same places to the stored list and to the frame, since the
 * list outlives a reload and the frame does not. The way back is then asked of either one, and
 * must agree.
 */
import { expect, test } from 'vitest'

import type { Place } from '#shared/places/place.ts'
import type { Screen } from '#shared/places/screen.ts'
import { openedScope } from '#test/drivers/frameDriver.tsx'

import { frameStore } from '../frame/frameStore.ts'
import type { RecentPlace } from '../preferences/fields/visits.ts'
import { InMemoryPreferencesStore } from '../preferences/inMemoryPreferences.ts'
import { keptPreferences } from '../preferences/keptPreferences.ts'
import { lastViewsFrom, recentFrom, recentOf, recentViewGone, rememberSettled } from './recentPlaces.ts'
import { noteLastView, wayBack } from './wayBack.ts'

const view = (scope: string, id: string): RecentPlace => ({
  scope,
  page: 'board',
  id,
  name: `Board ${id}`,
  in: scope.toUpperCase(),
  at: '',
})

/**
 * Remembering does not wait for its write, so recent() relies on the kept preferences showing a
 * write at once. The callback handed in last fails the test if it is ever called.
 */
function memory() {
  const kept = keptPreferences(new InMemoryPreferencesStore(), {}, () => expect.unreachable())
  const access = { writePreference: kept.write }
  const remember = rememberSettled(access, 'folder:/work')
  return { access, remember, recent: () => recentFrom(kept.read(), 'folder:/work') }
}

test('a place is remembered once, the newest first', () => {
  const { remember, recent } = memory()
  const decisions = { scope: 'a', page: 'decisions', in: 'A', at: '' }
  // The second visit has the key of the first and is skipped. The undefined clears the last key,
  // and the final visit to board 1 moves its entry ahead of decisions instead of adding a third.
  for (const place of [view('a', '1'), view('a', '1'), undefined, decisions, view('a', '1')]) remember(place)
  expect(recent().map(({ page, id }) => [page, id])).toEqual([
    ['board', '1'],
    ['decisions', undefined],
  ])
  // Sixty different boards run past the limit of 50, so those with ids 59 down to 10 remain.
  for (let id = 0; id < 60; id++) remember(view('a', `${id}`))
  expect(recent()).toHaveLength(50)
})

const OPEN = { path: 'a', name: 'A', view: { id: '1', name: 'Board 1', kind: 'layer7' } }
const HOME = { path: '', name: 'Acme' }

test.each<{ place: Place; screen: Screen; leaves: object }>([
  {
    place: { scope: 'a', page: 'board', id: '1' },
    screen: { open: OPEN },
    leaves: { name: 'Board 1', in: 'A' },
  },
  {
    place: { scope: 'a', page: 'decisions' },
    screen: { open: OPEN },
    leaves: { page: 'decisions', in: 'A' },
  },
  { place: { scope: '', page: 'register' }, screen: { open: OPEN, home: HOME }, leaves: { in: 'Acme' } },
  { place: { scope: '', page: 'home' }, screen: { home: HOME }, leaves: {} },
])('who was at $place.page comes back to $leaves', ({ place, screen, leaves }) => {
  const recent = recentOf(place, screen, '')
  // A row without "in" expects no entry at all. Spreading undefined gives an empty object, so the
  // match on the next line holds for such a row as well.
  expect(recent !== undefined).toBe('in' in leaves)
  expect({ ...recent }).toMatchObject(leaves)
})

test('the way back leads to the view last worked in, also after a reload', () => {
  const { remember, recent } = memory()
  const frame = frameStore()
  for (const place of [view('b', '3'), view('a', '2'), view('a', '1')]) {
    remember(place)
    noteLastView(frame, place)
  }
  // From newest to oldest the list reads a/1, a/2, b/3, so scope a keeps view 1 over view 2, and b
  // keeps view 3 although it was visited first.
  const afterReload = lastViewsFrom(recent())
  expect(afterReload.lastViews?.['b']?.id).toBe('3')

  const facts = { scopeIs: (path: string) => path !== 'gone' }
  const board = (scope: string, id: string) => ({ scope, page: 'board', id })
  const at = (scope: string, page: string, ...under: readonly Place[]) => ({
    place: { scope, page },
    ...(under.length > 0 && { under, open: openedScope(scope) }),
  })
  for (const held of [frame.get(), afterReload]) {
    const to = board('a', '1')
    const from = (up: object, more = facts) => wayBack({ ...frame.get(), ...held, ...up }, more)
    // Whoever already stands on the last view is offered no way back to it.
    expect(from({ place: to, open: openedScope('a') })).toBeUndefined()
    expect(from(at('a', 'decisions', to))).toEqual({ to, name: 'Board 1' })
    // Seen from scope b, the answer also names the scope it leads to, which it leaves out within
    // a.
    expect(from(at('b', 'decisions', board('b', '3')))).toEqual({ to, name: 'Board 1', in: 'A' })

    const views = (id: string) => ({ ...facts, homeViews: { scope: 'a', views: [{ id, name: 'Renamed' }] } })
    // The home's own list of views decides over the remembered name: view 1 is offered as it is
    // called now, and is not offered where only view 2 is listed.
    expect(from(at('a', 'home'), views('1'))?.name).toBe('Renamed')
    expect(from(at('a', 'home'), views('2'))).toBeUndefined()
    expect(from(at('a', 'home'), { scopeIs: () => false })).toBeUndefined()
  }
})

test('a view that is gone is offered no more, and others are', () => {
  const { access, remember, recent } = memory()
  const frame = frameStore()
  for (const place of [view('a', '2'), view('b', '1'), view('a', '1')]) {
    remember(place)
    noteLastView(frame, place)
  }
  // This source has to yield the same key, folder:/work, that memory() writes under; otherwise the
  // stored list would stay as it was.
  recentViewGone(frame, access, { provider: 'folder', key: '/work' }, view('a', '1'))
  expect(recent().map(({ scope, id }) => [scope, id])).toEqual([
    ['b', '1'],
    ['a', '2'],
  ])
  // Two other views remain in the list, yet from the home none of them is offered in place of the
  // one that is gone.
  expect(
    wayBack({ ...frame.get(), place: { scope: '', page: 'home' } }, { scopeIs: () => true }),
  ).toBeUndefined()
})
