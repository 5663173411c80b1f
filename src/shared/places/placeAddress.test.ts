/*
 * Takes places through the two stores that keep them: the address fragment, with `writePlace` and
 * `readPlace`, and the history state, with `placeInState`. An address either makes an exact round
 * trip, stays readable but loses what its page does not take, or was meant as a place and reads as
 * none. The page table is module state that the last test adds to, so its new page stays known to
 * whatever runs after it.
 */
import { expect, test } from 'vitest'

import { pagesKnown, registerSourcePage } from './pages.ts'
import { type Place, samePlace } from './place.ts'
import { PLACE_STATE_KEY, placeInState, readPlace, unknownPlace, writePlace } from './placeAddress.ts'

// The end of the scope is looked for before decoding, so a scope or id named "-" must be written
// `%2D`. `group` is a field of the place on `conway`, but would belong to `list` on `register`,
// whose row has `lists`.
test.each<{ address: string; place: Place }>([
  { address: '#/-/home', place: { scope: '', page: 'home' } },
  { address: '#/north/sales/-', place: { scope: 'north/sales' } },
  {
    address: '#/north/sales/-/board/main?panel=activity',
    place: { scope: 'north/sales', page: 'board', id: 'main', panel: 'activity' },
  },
  { address: '#/%2D/-/board/%2D', place: { scope: '-', page: 'board', id: '-' } },
  { address: '#/-/board/a%2Fb%3Fc%20%C3%A9', place: { scope: '', page: 'board', id: 'a/b?c é' } },
  { address: '#/north/-?id=main', place: { scope: 'north', id: 'main' } },
  { address: '#/north/-/drawing/d1?edit', place: { scope: 'north', page: 'drawing', id: 'd1', edit: true } },
  {
    address: '#/-/blocks/b1?tab=used&look=at%3Dnorth&panel=activity&edit',
    place: {
      scope: '',
      page: 'blocks',
      id: 'b1',
      tab: 'used',
      look: 'at=north',
      panel: 'activity',
      edit: true,
    },
  },
  {
    address: '#/-/register/app-1?tab=services&q=crm&f.owner=u1&sort=-name',
    place: { scope: '', page: 'register', id: 'app-1', tab: 'services', list: 'q=crm&f.owner=u1&sort=-name' },
  },
  {
    address: '#/north/-/conway/c1?group=team&pair=u1%2C',
    place: { scope: 'north', page: 'conway', id: 'c1', group: 'team', pair: 'u1,' },
  },
  { address: '#/north/-/map/m1?day=today', place: { scope: 'north', page: 'map', id: 'm1', day: 'today' } },
])('$address is a place, and that place is written so', ({ address, place }) => {
  expect(readPlace(address)).toEqual(place)
  expect(writePlace(place)).toBe(address)
})

test.each([
  {
    address: '#/north/-/board/main?colour=who&edit',
    kept: '#/north/-/board/main',
    what: 'what only another page takes',
  },
  { address: '#/-/settings?field=nothing', kept: '#/-/settings', what: 'a field that the page lacks' },
  { address: '#/-/home?later=1&tab=', kept: '#/-/home', what: 'a key that this version does not know' },
  {
    address: '#place?scope=north&page=sheet&id=s1&tab=names',
    kept: '#/north/-/sheet/s1?tab=names',
    what: 'the form of earlier versions',
  },
])('$what leaves $address readable', ({ address, kept }) => {
  const place = readPlace(address)
  expect(place && writePlace(place)).toBe(kept)
})

// One contradiction refuses the whole address: 2024-05-01 is a real day, but `home` shows no view,
// while `map` does and fails on 30 February.
test.each([
  '#/north//sales/-/board',
  '#//-/home',
  '#/north/board',
  '#/north/-/board/main/x',
  '#/north/-/constructor',
  '#/north%2Fsales/-/home',
  '#/%E0%A4%A/-',
  '#/north/-/board?id=main',
  '#/north/-/board/main?tab=names',
  '#/north/-/board/main?tab=valueOf',
  '#/north/-/board/main?focus=u1',
  '#/north/-/board/main?panel=__proto__',
  '#/-/home?day=2024-05-01',
  '#/north/-/map/m1?day=2024-02-30',
  '#/north/-/map/m1?look=a&look=b',
  '#place?page=home',
  '#place?scope=a%2F%2Fb',
])('%s was meant as a place and is none', (address) => {
  expect(unknownPlace(address)).toBe(true)
})

test('a fragment of another use is no place and no broken one', () => {
  for (const fragment of ['', '#', '#section-2', '#north/-/home']) {
    expect(readPlace(fragment)).toBeUndefined()
    expect(unknownPlace(fragment)).toBe(false)
  }
})

// `encodeURIComponent` throws on a lone surrogate, so it is replaced by U+FFFD first, and the id
// read back differs from the one written.
test('an id that cannot be encoded still has an address', () => {
  expect(readPlace(writePlace({ scope: '', page: 'board', id: 'a\uD800' }))?.id).toBe('a\uFFFD')
})

test('an entry of the history gives its place back, without what was asked once or is of the wrong kind', () => {
  const stateOf = (place: object) => ({ [PLACE_STATE_KEY]: place })
  const place = { scope: 'north', page: 'chart', id: 'o1', focus: 'u1', lines: 'dotted' }
  // An optional field of the wrong kind is dropped alone: `none` is no panel and 3 is no text.
  expect(placeInState(stateOf({ ...place, select: 'x', field: 'name', panel: 'none', colour: 3 }))).toEqual(
    place,
  )
  // Without a text `scope`, or with an unknown page, the whole entry is given up, as no place
  // could be built from the rest.
  for (const state of [null, 'text', {}, stateOf({}), stateOf({ ...place, page: 'toString' })]) {
    expect(placeInState(state)).toBeUndefined()
  }
})

test('what is asked once does not make a place another one', () => {
  const place: Place = { scope: 'north', page: 'people' }
  expect(samePlace(place, { ...place, select: 'p1', field: 'name' })).toBe(true)
  expect(samePlace(place, { ...place, id: 'p1' })).toBe(false)
  expect(samePlace(undefined, place)).toBe(false)
  expect(samePlace(undefined, undefined)).toBe(true)
})

test('a page that a source brings is a place of its own, and none of ours changes', () => {
  registerSourcePage('lessons', ['mine'])
  registerSourcePage('home', ['mine'])
  expect(readPlace('#/-/lessons?tab=mine')).toEqual({ scope: '', page: 'lessons', tab: 'mine' })
  // The second registration was ignored because `home` was taken, so its row still has no tabs and
  // `mine` makes the address unreadable.
  expect(readPlace('#/-/home?tab=mine')).toBeUndefined()
  expect(pagesKnown().filter((page) => page === 'home')).toHaveLength(1)
})
