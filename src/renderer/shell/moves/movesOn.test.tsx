import { expect, test, vi } from 'vitest'

import { endDraft, holdDraft } from '#renderer/kit/drafts/heldDrafts.ts'
import { answerLeave } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import { pageRow, pagesKnown } from '#shared/places/pages.ts'
import { type Place, samePlace } from '#shared/places/place.ts'
import { readPlace, writePlace } from '#shared/places/placeAddress.ts'
import { landscape } from '#test/drivers/openBoard.ts'

import { frameStore, type FrameState } from '../frame/frameStore.ts'
import { choose } from '../frame/usePlace.ts'
import type { Going, OpenSession } from '../parts/moves.ts'
import { landedAt, readPlaceOrNearest } from '../places/landing.ts'
import { movesOn } from './movesOn.ts'

const VIEWS = ['sheet', 'map', 'technology', 'drawing', 'chart', 'conway']

/** A window over the scopes sales, which has a view of each kind, and it, which has one board. */
async function openWindow({ writable = true, listed = '' } = {}) {
  const { scopes } = memoryRepositories()
  const create = (path: string, ids: readonly string[]) =>
    changeScope(scopes, path, () =>
      ids.map((id) => {
        const { members: _members, ...view } = landscape(id, {
          kind: VIEWS.includes(id) ? (id as 'sheet') : 'layer7',
        })
        return { type: 'diagram.create', diagram: { ...view, members: new Map() } }
      }),
    )
  await ensureScope(scopes, 'sales', { name: 'Sales' })
  await ensureScope(scopes, 'it', { name: 'IT' })
  await ensureScope(scopes, 'bare', { name: 'Bare' })
  await create('sales', ['main', ...VIEWS])
  await create('it', ['now'])

  const frame = frameStore()
  const [failed, treeChanged, save, writePreference] = [
    vi.fn(),
    vi.fn(),
    vi.fn(async () => {}),
    vi.fn(async () => {}),
  ]
  const idOf = (path: string) => (path === listed ? 'gone' : undefined)
  const viewGone = vi.fn<(place: Place) => void>()
  const given = { scopes, failed, treeChanged, idOf, viewGone, writePreference, writable: () => writable }
  const moves = movesOn(frame, () => given)
  /** What the screen of an open scope does as it comes up. */
  const lend = () => {
    const { open, session } = frame.get()
    if (!open || session) return
    let active = open.activeDiagramId
    const snapshot = () => ({ ...open, activeDiagramId: active })
    const showView = (id: string) => void (active = id)
    frame.set({ session: { scope: open.path, snapshot, showView, save } as unknown as OpenSession })
  }
  async function go(to: Place | string, how?: Parameters<typeof moves.go>[1]) {
    const place = typeof to === 'string' ? readPlace(to)! : to
    const moved = new Promise<void>((resolve) => {
      frame.subscribe(resolve)
      treeChanged.mockImplementation(resolve)
    })
    moves.go(place, how)
    await moved
    lend()
  }
  const state = ({ place, under = [], open }: FrameState = frame.get()) => ({
    at: writePlace(place),
    under: under.map(writePlace),
    open: open?.path,
  })
  return { scopes, frame, moves, go, state, failed, save, treeChanged, viewGone }
}

const BOARD = '#/sales/-/board/main'

test.each<{ to: string; at?: string; under?: readonly string[]; open?: string | undefined }>([
  { to: '#/sales/-/activity', at: `${BOARD}?panel=activity` },
  { to: '#/it/-/activity', at: '#/it/-/home?panel=activity', open: undefined },
  { to: '#/sales/-/preferences', under: [BOARD] },
  { to: '#/sales/-/sheet', at: '#/sales/-/sheet/sheet' },
  { to: '#/sales/-/decisions/d1', under: [BOARD] },
  { to: '#/sales/-/plan/p1', under: [BOARD, '#/sales/-/roadmap/p1'] },
  { to: '#/-/register/crm', under: [BOARD] },
  { to: '#/-/topics/x', open: undefined },
  { to: '#/it/-/roadmap', under: ['#/it/-/board/now'], open: 'it' },
  { to: '#/it/-/map', at: '#/it/-/home', open: undefined },
  { to: '#/bare/-', at: '#/bare/-/home', open: undefined },
])('a move from a board to $to lands at $at over $under', async ({ to, at = to, under = [], ...more }) => {
  const { go, state, frame } = await openWindow()
  await go(BOARD)
  await go(to)
  expect(state()).toEqual({ at, under, open: 'open' in more ? more.open : 'sales' })
  expect(frame.get().opening).toBe(more.open === 'it' ? 2 : 1)
})

test('in place of a view that is gone the home of its scope opens, and it is told', async () => {
  const { go, state, viewGone } = await openWindow()
  await go('#/it/-/board/was')
  expect(state().at).toBe('#/it/-/home')
  await go(BOARD)
  await go('#/sales/-/board/was')
  expect(state().at).toBe('#/sales/-/home')
  expect(viewGone.mock.calls.map(([{ scope, id }]) => [scope, id])).toEqual([
    ['it', 'was'],
    ['sales', 'was'],
  ])
})

test('every page opens at the same place by its address and by a move', async () => {
  const { scopes, go, frame } = await openWindow()
  const asked = pagesKnown().flatMap((page) => {
    const { tabs = [], lists } = pageRow(page)
    const plain: Place = { scope: 'sales', page }
    const all = [plain, { ...plain, id: pageRow(page).on === 'view' ? page.replace('board', 'main') : 'x' }]
    return [
      ...all,
      ...tabs.map((tab) => ({ ...plain, tab })),
      ...(lists ? [{ ...plain, list: 'q=crm' }] : []),
    ]
  })
  const landed: [string, Place, Place | undefined][] = []
  for (const to of asked.filter(({ page }) => page !== 'work' && page !== 'activity')) {
    const held = await readPlaceOrNearest(scopes, 'sales')
    const known = { ...held, ancestorDecisions: [{ id: 'x' }] } as typeof held
    const started = await landedAt(Promise.resolve(known), to)
    await go(BOARD)
    await go(to, { asWritten: true })
    landed.push([writePlace(to), frame.get().place, started.place])
  }
  expect(landed.filter(([, moved, started]) => !samePlace(moved, started))).toEqual([])
})

test.each<{ to: string; how?: Going; at?: string }>([
  { to: '#/-/register', at: '#/-/register?q=c' },
  { to: '#/-/register?tab=services' },
  { to: '#/-/register/shop' },
  { to: '#/-/register', how: { asWritten: true } },
  { to: '#/-/register', how: { by: 'agent' } },
])('a list that was left is taken up again by $to, $how, at $at', async ({ to, how, at = to }) => {
  const { go, state, moves } = await openWindow()
  await go('#/-/register/crm?q=c')
  moves.close()
  await go(to, how)
  expect(state().at).toBe(at)
})

test('a search that was let go with its tab does not come back from an earlier visit', async () => {
  const { go, state, moves, frame } = await openWindow()
  await go('#/-/register?q=c')
  moves.close()
  await go('#/-/register')
  choose(frame, { tab: 'services', list: undefined })
  moves.close()
  await go('#/-/register')
  expect(state().at).toBe('#/-/register')
})

test('closing a page comes back to what it stood over, page by page', async () => {
  const { go, moves, state } = await openWindow()
  await go(BOARD)
  await go('#/sales/-/decisions/d1')
  await go('#/sales/-/plan/p1', { over: true })
  await go('#/sales/-/history')
  expect(state().under).toEqual([BOARD, '#/sales/-/decisions/d1', '#/sales/-/plan/p1'])
  const back: string[] = []
  for (let page = 0; page < 4; page++) {
    moves.close()
    back.push(state().at)
  }
  expect(back).toEqual(['#/sales/-/plan/p1', '#/sales/-/decisions/d1', BOARD, '#/sales/-/home'])
})

test('a comment that was asked for is pointed out until the next move', async () => {
  const { frame, go } = await openWindow()
  await go({ scope: 'sales', page: 'decisions', id: 'd1', comment: 'c1' })
  expect(frame.get()).toMatchObject({ pointed: { id: 'c1' }, place: { page: 'decisions', id: 'd1' } })
  await go('#/sales/-/decisions/d1')
  expect(frame.get().pointed).toBeUndefined()
})

test('closing a page comes back to a scope whose last view was deleted, and not to its home', async () => {
  const { frame, go, moves, state } = await openWindow()
  await go('#/bare/-/decisions')
  frame.set({ place: { scope: 'bare' } })
  await go('#/bare/-/decisions')
  await go('#/bare/-/plan/p1')
  moves.close()
  moves.close()
  expect(state()).toEqual({ at: '#/bare/-', under: [], open: 'bare' })
})

test.each([
  { path: 'a/b', page: 'observations', lands: '#/a/b/-/observations', made: true },
  { path: 'a/b', page: 'observations', writable: false, lands: '#/a/b/-/observations', made: false },
  { path: 'a/b', page: 'board', lands: '#/a/b/-/home', made: false },
  { path: 'a/b', page: 'board', id: 'x', lands: '#/-/home', made: false, told: 1 },
  // Somebody removed it while it was still listed here.
  { path: 'a/b', page: 'observations', listed: 'a/b', lands: '#/-/home', made: false, told: 1 },
])(
  'opening a scope that is not there at $page lands at $lands',
  async ({ path, page, id, lands, made, told = 0, ...more }) => {
    const { go, state, scopes, treeChanged, failed } = await openWindow(more)
    await go({ scope: path, page, ...(id && { id }) })
    expect([state().at, (await readScope(scopes, path)) !== undefined]).toEqual([lands, made])
    expect(treeChanged.mock.calls.length > 0 || !(more.writable ?? true)).toBe(true)
    expect(failed).toHaveBeenCalledTimes(told)
  },
)

test('of two moves the one asked for last lands, however long the first takes', async () => {
  const { moves, scopes, state } = await openWindow()
  const read = scopes.state.bind(scopes)
  let letGo = () => {}
  const held = new Promise<void>((resolve) => (letGo = resolve))
  const slow = (await readScope(scopes, 'sales'))?.id
  vi.spyOn(scopes, 'state').mockImplementation(async (id) => {
    if (id === slow) await held
    return read(id)
  })
  moves.go({ scope: 'sales', page: 'roadmap' })
  moves.go({ scope: 'it', page: 'roadmap' })
  await vi.waitFor(() => expect(state().open).toBe('it'))
  letGo()
  await new Promise((resolve) => setTimeout(resolve))
  expect(state().open).toBe('it')
})

test('a scope that will not read says so, and one that is gone is left when read again', async () => {
  const { go, moves, scopes, state, failed, frame } = await openWindow()
  await go(BOARD)
  moves.readAgain()
  await vi.waitFor(() => expect(frame.get().opening).toBe(2))
  await scopes.remove(frame.get().open!.id)
  moves.readAgain()
  await vi.waitFor(() => expect(state()).toEqual({ at: '#/-/home', under: [], open: undefined }))

  vi.spyOn(scopes, 'tree').mockRejectedValue(new Error('offline'))
  moves.go({ scope: 'it' })
  await vi.waitFor(() =>
    expect(failed).toHaveBeenCalledWith('openScopeAt', new Error('offline'), 'picker.loadFailed'),
  )
})

test('a scope that was made for a page and does not read back is told of', async () => {
  const { moves, scopes, state, failed } = await openWindow()
  const before = state()
  vi.spyOn(scopes, 'state').mockResolvedValue(undefined)
  moves.go({ scope: 'new', page: 'observations' })
  await vi.waitFor(() =>
    expect(failed).toHaveBeenCalledWith(
      'organisation.open.unwritten',
      'shell.scopeGone',
      'picker.loadFailed',
    ),
  )
  expect(state()).toEqual(before)
})

test('a scope whose folder cannot be its address leads to its home, which says why', async () => {
  const { go, state, failed } = await openWindow({ listed: 'Müller' })
  await go({ scope: 'Müller', page: 'decisions' })
  expect(state()).toMatchObject({ at: '#/M%C3%BCller/-/home', open: undefined })
  expect(failed).not.toHaveBeenCalled()
})

test('typed words are asked about first, and the person may stay; a walk through findings goes on', async () => {
  const { go, moves, state, frame } = await openWindow()
  await go(`${BOARD}?finding=check+it+x`)
  const draft = holdDraft()
  const [stay, arrived] = [vi.fn(), vi.fn()]
  moves.go({ page: 'decisions' }, { stay, arrived })
  answerLeave(false)
  expect([stay.mock.calls.length, state().at]).toEqual([1, `${BOARD}?finding=check+it+x`])

  moves.go({ page: 'decisions' }, { by: 'provider', arrived })
  expect(arrived).not.toHaveBeenCalled()
  answerLeave(true)
  expect(arrived).toHaveBeenCalledTimes(1)
  endDraft(draft)
  expect(frame.get()).toMatchObject({
    movedBy: 'provider',
    place: { page: 'decisions', finding: 'check it x' },
  })
  moves.close()
  expect(frame.get().movedBy).toBeUndefined()
})
