import { expect, test } from 'vitest'

import { fromArrays, type StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { Place } from '#shared/places/place.ts'
import { writePlace } from '#shared/places/placeAddress.ts'

import type { FrameState } from '../frame/frameStore.ts'
import { arrived, landed } from './arrival.ts'
import { inFrame } from './screenInFrame.ts'
import { placeOf, type ScreenPage, screenOf, type ScreenSession } from './screenOf.ts'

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

const session = (view: string, page?: ScreenPage, editing?: string): ScreenSession => ({
  current: () => fromArrays(model),
  activeDiagramId: () => view,
  page: () => page,
  editingDrawing: () => editing,
})

const home = { home: '', organisationName: 'Acme' }
const project = { path: 'north', model }
const frame = (held: Partial<FrameState>): FrameState => ({ pinned: false, ...held })

test.each<{ screen: string; shown: Parameters<typeof screenOf>; held?: Partial<FrameState>; place?: string }>(
  [
    { screen: 'a board', shown: [session('b1'), project, home], place: '#/north/-/board/b1' },
    {
      screen: 'a sheet read in its own way',
      shown: [session('s1'), project, home],
      held: { tab: 'poster', tabOf: 'sheet', colour: 'who', readingOf: 's1', panel: 'activity' },
      place: '#/north/-/sheet/s1?tab=poster&panel=activity&colour=who',
    },
    {
      screen: 'a board, with what was chosen for another view',
      shown: [session('b1'), project, home],
      held: {
        tab: 'poster',
        tabOf: 'sheet',
        colour: 'who',
        readingOf: 's1',
        facets: { of: 's1', group: 'team' },
      },
      place: '#/north/-/board/b1',
    },
    {
      screen: 'a drawing in its editor',
      shown: [session('d1', undefined, 'd1'), project, home],
      place: '#/north/-/drawing/d1?edit',
    },
    {
      screen: 'a page over a view',
      shown: [session('b1', { page: 'decisions', id: 'x' }), project, home],
      held: { lookOf: 'b1', lookDay: 'today' },
      place: '#/north/-/decisions/x',
    },
    {
      screen: 'the register over an open scope',
      shown: [session('b1'), project, { ...home, orgPage: 'register' }],
      held: { list: 'q=crm', pick: 'app-1', listOf: 'register', tab: 'services', tabOf: 'register' },
      place: '#/-/register/app-1?tab=services&q=crm',
    },
    {
      screen: 'a home with the activity beside it',
      shown: [undefined, undefined, home],
      held: { panel: 'activity' },
      place: '#/-/activity',
    },
    {
      screen: 'the preferences over a home',
      shown: [undefined, undefined, { ...home, home: 'north' }],
      held: { preferences: true },
      place: '#/north/-/preferences',
    },
    { screen: 'a scope that is still opening', shown: [undefined, project, home] },
    { screen: 'a scope whose view is not there yet', shown: [session('new'), project, home] },
  ],
)('$screen is at $place', ({ shown, held, place }) => {
  const at = placeOf(inFrame(screenOf(...shown), held && frame(held)))
  expect(at && writePlace(at)).toBe(place)
})

const onBoard = screenOf(session('b1'), project, home)
const onRegister = inFrame(
  screenOf(undefined, undefined, { ...home, orgPage: 'register' }),
  frame({ tab: 'applications', tabOf: 'register' }),
)

test.each<{ screen: string; shown: typeof onBoard; to: Place; is: boolean; has: boolean }>([
  { screen: 'a board', shown: onBoard, to: { scope: 'north', page: 'board', id: 'b1' }, is: true, has: true },
  {
    screen: 'a board',
    shown: onBoard,
    to: { scope: 'north', page: 'board', id: 'b2' },
    is: false,
    has: true,
  },
  {
    screen: 'a board',
    shown: onBoard,
    to: { scope: 'north', page: 'element', id: 'e' },
    is: true,
    has: true,
  },
  { screen: 'a board', shown: onBoard, to: { scope: 'south' }, is: false, has: false },
  { screen: 'a board', shown: onBoard, to: { scope: 'north', page: 'home' }, is: false, has: false },
  {
    screen: 'the register',
    shown: onRegister,
    to: { scope: '', page: 'register', tab: 'services' },
    is: false,
    has: true,
  },
  {
    screen: 'the register',
    shown: onRegister,
    to: { scope: '', page: 'technologyRegister' },
    is: true,
    has: true,
  },
])('$screen, asked for $to, has arrived: $is, has landed: $has', ({ shown, to, is, has }) => {
  expect(arrived(shown, to, to.scope)).toBe(is)
  expect(landed(shown, to)).toBe(has)
})
