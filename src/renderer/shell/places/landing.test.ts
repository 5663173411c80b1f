/*
 * Follows addresses to the place where they land, once as the app starts and once in a window that
 * is already open. Both ways read the same in-memory organisation, so one table of addresses can
 * hold them to the same result. The later tests cover what the table cannot: pages that need no
 * scope, slow or failed reads, and an open session that differs from the store.
 */
import { expect, test, vi } from 'vitest'

import { ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { readScope, summaryOf } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { landed, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { emptyContent } from '#renderer/model/scopes/scopeContent.ts'
import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'
import { readPlace, writePlace } from '#shared/places/placeAddress.ts'
import { translator } from '#shared/words/translate.ts'

import {
  type HeldScope,
  landedAt,
  type Landing,
  landingUnder,
  placeToRead,
  readPlaceOrNearest,
} from './landing.ts'
import { landingFor, type PlaceTree, sayLanded } from './nearestPlace.ts'

/**
 * No view has members, so no board draws the application and an address of it has to fall back to
 * its document.
 */
const view = (id: string, kind: string) => ({ id, kind, name: id, members: [], geometry: { nodes: [] } })
const decision = { id: 'd1', number: 1, title: 'Buy', status: 'proposed' }

const crm = { id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live', isManaged: true, aspects: {} }

/** Keeps a decision at the top, two views in the scope north, and an application without any view in north/bare. */
async function organisation(): Promise<ScopeRepository> {
  const { scopes } = repositoriesIn(new MemoryStore(), 'memory', 'me')
  const keep = async (path: string, lists: object) => {
    const scope = await ensureScope(scopes, path, { name: path })
    const content = emptyContent(path)
    const command = { type: 'scope.replace', content: { ...content, model: { ...content.model, ...lists } } }
    // This check comes from scopeWork and takes the result of the apply; it is not the one that
    // compares a screen with a place.
    landed(await scopes.apply([{ scope, steps: [stepOf({ ...command, putBack: { subject: 'Set up' } })] }]))
  }
  await keep('', { decisions: [decision] })
  await keep('north', { diagrams: [view('b1', 'layer7'), view('s1', 'sheet')] })
  await keep('north/bare', { elements: [crm] })
  return scopes
}

/** As a folder lists it where a merge was left open in one of its scopes. */
const HALF_MERGED = 'north/merge'
const scopes = await organisation()
/**
 * The listing is taken once, before the method is replaced, so the start and the open window are
 * told of the same unreadable scope. That scope was never stored: only this entry tells it apart
 * from one that is gone.
 */
const listed = { ...(await scopes.tree()), unreadable: [HALF_MERGED] }
scopes.tree = async () => listed

function placeAt(address: string) {
  const place = readPlace(address)
  if (!place) throw new Error(`no place: ${address}`)
  return place
}

/**
 * Takes the steps of a start in order: the address, the scope it needs, then the landing. A page
 * that needs no scope gets a reading that is already settled with nothing.
 */
async function startAt(address: string): Promise<Landing> {
  const place = placeAt(address)
  const path = placeToRead(place)
  return landedAt(path === undefined ? Promise.resolve(undefined) : readPlaceOrNearest(scopes, path), place)
}

const tree: PlaceTree = {
  listing: () => summaryOf(listed),
  // An open window expects nothing for a scope that is not there, whereas the start is given the
  // nearest one above, so that answer is dropped here.
  async read(path) {
    const held = await readPlaceOrNearest(scopes, path)
    return held?.nearest === undefined ? held : undefined
  },
}

const s = translator('en')
/**
 * Throws the cause again, since a failed read would otherwise count as a scope that is merely
 * unread and the test could pass.
 */
const unexpected = (cause: unknown) => {
  throw cause
}
const GONE = 'shell.placeGone'

// The notice is what both ways say, except with quietStart, where only the open window speaks. The
// start stays quiet when an address names just a missing scope and the top is the nearest:
// #/gone/- asks for no page or id, while #/gone/-/board/b1 does and is told.
test.each<{ address: string; lands: string; opens?: string; notice?: string; quietStart?: true }>([
  { address: '#/north/-', lands: '#/north/-/board/b1', opens: 'b1' },
  { address: '#/north/-/sheet/s1?tab=names', lands: '#/north/-/sheet/s1?tab=names', opens: 's1' },
  { address: '#/north/-/sheet', lands: '#/north/-/sheet/s1', opens: 's1' },
  { address: '#/north/-/board/old', lands: '#/north/-/board/b1', opens: 'b1', notice: GONE },
  { address: '#/north/-/decisions/d1', lands: '#/north/-/decisions/d1', opens: 'b1' },
  {
    address: '#/north/-/observations/old?tab=analysis',
    lands: '#/north/-/observations?tab=analysis',
    opens: 'b1',
    notice: GONE,
  },
  {
    address: '#/north/-/observations/north%2Fbare%23o1',
    lands: '#/north/-/observations/north%2Fbare%23o1',
    opens: 'b1',
  },
  { address: '#/north/-/principles?tab=topics', lands: '#/north/-/topics' },
  { address: '#/north/-/plan/old', lands: '#/north/-/roadmap', opens: 'b1', notice: GONE },
  { address: '#/north/bare/-/board/old', lands: '#/north/bare/-/home', notice: GONE },
  { address: '#/north/bare/-/element/crm', lands: '#/north/bare/-/document/crm', opens: '' },
  { address: '#/north/gone/deep/-/decisions/d1', lands: '#/north/-/home', notice: GONE },
  { address: '#/gone/-/board/b1', lands: '#/-/home', notice: 'shell.placeNoScope' },
  { address: '#/gone/-', lands: '#/-/home', notice: 'shell.placeNoScope', quietStart: true },
])('$address lands at $lands', async ({ address, lands, opens, notice, quietStart }) => {
  const place = placeAt(address)
  const landing = await startAt(address)
  expect(landing.place && writePlace(landing.place)).toBe(lands)
  expect(landing.open?.activeDiagramId).toBe(opens)
  expect(landing.notice).toBe(quietStart ? undefined : notice)

  // No scope is on the screen here, so whatever has to be read goes through the tree.
  const near = await landingFor(place, tree, () => undefined, unexpected)
  const said: string[] = []
  sayLanded(place, near, s, (text) => said.push(text))
  expect(said).toEqual(notice ? [s(notice, { scope: place.scope })] : [])
})

test('a page of the organisation starts without reading a scope, and the preferences over what was asked', async () => {
  // The old page name comes out as the register with its services tab. The finding is kept apart
  // from the list, which holds only q=crm.
  const landing = await startAt('#/-/technologyRegister/t1?q=crm&finding=check%20north%20x')
  const place = {
    scope: '',
    page: 'register',
    id: 't1',
    tab: 'services',
    list: 'q=crm',
    finding: 'check north x',
  }
  expect(landing).toEqual({ place })
  // What was asked for moves beneath the preferences, so closing them can lead back to it.
  expect(landingUnder('preferences', landing)).toEqual({
    place: { scope: '', page: 'preferences' },
    under: [place],
  })
})

test('a scope that takes too long to read shows its home, and what comes later changes nothing', async () => {
  vi.useFakeTimers()
  // The read fails at 5000 ms, after the start has given up at 4000.
  const reading = new Promise<HeldScope>((_, reject) => setTimeout(reject, 5000, new Error('offline')))
  const landing = landedAt(reading, placeAt('#/north/-/board/b1'))
  await vi.advanceTimersByTimeAsync(4000)
  expect(await landing).toEqual({ place: { scope: 'north', page: 'home' } })
  // Runs the clock to 6000 ms, past the failure. The race has already taken hold of that promise,
  // so its rejection does not surface as an unhandled one.
  await vi.advanceTimersByTimeAsync(2000)
  vi.useRealTimers()
})

test('a scope that will not read is not told to be gone', async () => {
  const failed = vi.fn()
  // The scope is listed but its read rejects. The cause is reported once, and the place stays as
  // asked because nothing is known against its view.
  const offline = { ...tree, read: () => Promise.reject(new Error('offline')) }
  const place = placeAt('#/north/-/board/b1')
  expect(await landingFor(place, offline, () => undefined, failed)).toEqual(place)
  expect(failed).toHaveBeenCalledOnce()

  // An unreadable scope reads as nothing without throwing, and being listed as such keeps the
  // place. The start cannot open it, so it shows the home with a notice of its own.
  const address = `#/${HALF_MERGED}/-/board/b1`
  expect(await landingFor(placeAt(address), tree, () => undefined, failed)).toEqual(placeAt(address))
  const home = { scope: HALF_MERGED, page: 'home' }
  expect(await startAt(address)).toEqual({ place: home, notice: 'org.notReadTip' })
})

test('the scope on the screen answers for what it holds now', async () => {
  const north = await readScope(scopes, 'north')
  // The store still has b1 while the session has no views left. Landing at the home shows that the
  // session was asked, and a read through the tree would fail the test.
  const model = { ...north!.model, diagrams: [] }
  const near = await landingFor(
    placeAt('#/north/-/board/b1'),
    { ...tree, read: expect.unreachable },
    () => ({ model, ancestorDecisions: [] }),
    unexpected,
  )
  expect(near).toEqual({ scope: 'north', page: 'home' })
})
