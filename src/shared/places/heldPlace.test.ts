import { expect, test } from 'vitest'

import { type HeldPlace, heldPlace } from './heldPlace.ts'
import { readPlace } from './placeAddress.ts'

test.each<[string, HeldPlace]>([
  ['#/-/register?select=crm', { place: { scope: '', page: 'register', id: 'crm' } }],
  ['#/north/-/roadmap?select=t1', { place: { scope: 'north', page: 'roadmap', id: 't1' } }],
  ['#/-/technologyRegister/t1', { place: { scope: '', page: 'register', tab: 'services', id: 't1' } }],
  ['#/north/-/activity', { place: { scope: 'north', page: 'home', panel: 'activity' } }],
  ['#/north/-/plan?tab=units', { place: { scope: 'north', page: 'roadmap' } }],
  ['#/-/principles?tab=topics', { place: { scope: '', page: 'topics' } }],
  ['#/north/-/element/crm?field=name', { place: { scope: 'north' }, asked: { select: 'crm' } }],
  [
    '#/north/-/board/b1?day=today&select=crm',
    {
      place: { scope: 'north', page: 'board', id: 'b1' },
      asked: { day: 'today', select: 'crm' },
    },
  ],
  [
    '#/north/-/sheet/s1?day=2030-01-01&colour=who',
    {
      place: { scope: 'north', page: 'sheet', id: 's1', day: '2030-01-01', colour: 'who' },
    },
  ],
  ['#/north/-/drawing/d1?edit', { place: { scope: 'north', page: 'drawing', id: 'd1', edit: true } }],
  ['#/-/blocks/b1?edit', { place: { scope: '', page: 'blocks', id: 'b1' }, asked: { edit: true } }],
  ['#/-/settings?field=type', { place: { scope: '', page: 'settings' }, asked: { field: 'type' } }],
])('%s is held as %o', (address, held) => {
  const place = readPlace(address)
  expect(place && heldPlace(place)).toEqual(held)
  expect(heldPlace(held.place)).toEqual({ place: held.place })
})
