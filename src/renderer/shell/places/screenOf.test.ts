/*
 * Checks that a frame's state is told as a screen with the names of its scope and view filled in.
 * Each case patches a fresh frame store, so whatever a patch leaves out comes from the store's own
 * defaults.
 */
import { expect, test } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { Place } from '#shared/places/place.ts'
import type { Screen } from '#shared/places/screen.ts'
import { openedScope } from '#test/drivers/frameDriver.tsx'

import { type FramePatch, frameStore } from '../frame/frameStore.ts'
import { screenOf } from './screenOf.ts'

const model: StoredModel = {
  name: 'North',
  elements: [],
  relations: [],
  diagrams: [
    { id: 'b1', kind: 'layer7', name: 'Today', members: [], geometry: { nodes: [] } },
    { id: 's1', kind: 'sheet', name: 'Sheet', members: [], geometry: { nodes: [] } },
    { id: 'd1', kind: 'drawing', name: 'Drawing', members: [], geometry: { nodes: [] } },
  ],
}

/**
 * The diagrams of this model are where the names and kinds of the views are looked up, so the ids
 * in the places below must occur in it.
 */
const open = { ...openedScope('north', 'North'), model }
const board: Place = { scope: 'north', page: 'board', id: 'b1' }
/**
 * What a screen tells of the open scope with board b1 up. Cases with another view or a chosen day
 * spread it and replace only that part.
 */
const shown = { path: 'north', name: 'North', view: { id: 'b1', name: 'Today', kind: 'layer7' } }

// A page over a view keeps that view's day, since it is read from the place beneath. The register
// has the empty scope, which differs from north, so a home is told beside the open scope.
test.each<{ up: string; at: FramePatch; screen: Screen }>([
  {
    up: 'a board with a panel',
    at: { open, place: { ...board, panel: 'work' } },
    screen: { open: shown, panel: 'work' },
  },
  {
    up: 'a drawing in its editor',
    at: { open, place: { scope: 'north', page: 'drawing', id: 'd1', edit: true } },
    screen: { open: { ...shown, view: { id: 'd1', name: 'Drawing', kind: 'drawing', editing: true } } },
  },
  {
    up: 'a page over a view',
    at: { open, place: { scope: 'north', page: 'decisions', id: 'x' }, under: [{ ...board, day: 'today' }] },
    screen: {
      open: { ...shown, view: { ...shown.view, day: 'today' } },
      page: { page: 'decisions', id: 'x' },
    },
  },
  {
    up: 'the register over an open scope',
    at: { open, place: { scope: '', page: 'register', tab: 'services', list: 'q=crm' }, under: [board] },
    screen: {
      open: shown,
      home: { path: '', name: 'Acme' },
      page: { page: 'register', tab: 'services' },
      list: 'q=crm',
    },
  },
  { up: 'a home', at: {}, screen: { home: { path: '', name: 'Acme' } } },
  {
    up: 'a scope without views',
    at: { open: openedScope('south'), place: { scope: 'south' } },
    screen: { open: { path: 'south', name: 'south', noView: true } },
  },
])('$up is told with its names', ({ at, screen }) => {
  // The name giver answers Acme for every scope, so Acme can only turn up as the name of a home,
  // while open scopes must take theirs from the model.
  expect(screenOf(frameStore(at).get(), () => 'Acme')).toEqual(screen)
})
