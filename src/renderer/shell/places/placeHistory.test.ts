/*
 * Runs a real PlaceHistory against an imitated window and a screen that follows it, under fake
 * timers. Walk plays both sides: as the window it keeps a list of entries and sends popstate and
 * hashchange, and as the app it answers `open` by showing a place and telling `look` of it. Tests
 * move it with `to`, `go` and `paste`, then compare the trail of entries, the screen and what the
 * callbacks noted. The table at the end checks `stepBetween` alone, with no window.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'

import type { Place } from '#shared/places/place.ts'
import { readPlace, writePlace } from '#shared/places/placeAddress.ts'

import { ARRIVAL_MS, PlaceHistory, SETTLE_MS, stepBetween } from './placeHistory.ts'

// The fake clock moves `Date.now` as well, by which PlaceHistory tells whether a window move is
// still under way.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const board = (id: string): Place => ({ scope: 'north', page: 'board', id })
const [A, B, C, D] = ['a', 'b', 'c', 'd'].map(board) as [Place, Place, Place, Place]

/** A person at a window: its entries, and a screen that follows the app's moves after `slowly` milliseconds. */
class Walk {
  readonly entries: { state: unknown; hash: string }[]
  at = 0
  screen: Place | undefined
  slowly = 0
  holdsDraft = false
  readonly gone = new Map<string, Place>()
  /** Where the app lands at once, whatever it is asked for. */
  landsOn: Place | undefined
  readonly told: string[] = []
  readonly opened: Place[] = []
  readonly settled: string[] = []
  /** The steps whose screens were left, and came back. */
  readonly steps: string[] = []
  readonly history: PlaceHistory
  readonly stop: () => void
  readonly #events = new EventTarget()

  constructor(hash = '') {
    this.entries = [{ state: null, hash }]
    this.history = new PlaceHistory(this.#window(), {
      open: (place, stay) => this.#open(place, stay),
      nearest: (place) => Promise.resolve(this.gone.get(writePlace(place)) ?? place),
      failed: () => this.told.push('failed'),
      unknown: () => this.told.push('unknown'),
      settled: (place) => this.settled.push(place.id ?? ''),
      left: (step) => this.steps.push(`left ${step}`),
      back: (step) => this.steps.push(`back ${step}`),
    })
    this.stop = this.history.listen()
  }

  #window(): Window {
    const entry = () => this.entries[this.at]!
    const hashOf = (address: string) => new URL(address, 'app://local').hash
    // The listeners must land on the same target on which `#move` dispatches. `hash` and `state`
    // are getters on inner objects, so they follow `at`; a getter directly on the assigned object
    // would be read once.
    return Object.assign(this.#events, {
      location: Object.defineProperty({ pathname: '/', search: '' }, 'hash', { get: () => entry().hash }),
      history: Object.defineProperty(
        {
          pushState: (state: unknown, _: string, address: string) => {
            // A push cuts off what lay ahead, as in a browser: from `a [b] c`, pushing d leaves `a
            // b [d]`.
            this.entries.splice(this.at + 1, Infinity, { state, hash: hashOf(address) })
            this.at += 1
          },
          replaceState: (state: unknown, _: string, address?: string) => {
            this.entries[this.at] = { state, hash: address ? hashOf(address) : entry().hash }
          },
          // The move comes after the caller has returned, so PlaceHistory has marked it as its own
          // return before popstate tells of it.
          go: (by: number) => void setTimeout(() => this.#move(this.at + by)),
        },
        'state',
        { get: () => entry().state },
      ),
    }) as unknown as Window
  }

  #move(to: number) {
    if (!this.entries[to]) return
    const before = this.entries[this.at]?.hash
    this.at = to
    const state = this.entries[to].state
    this.#events.dispatchEvent(Object.assign(new Event('popstate'), { state }))
    // By now the popstate listener has made the new place the current entry, so `hashChanged`
    // finds the same place and does not open it twice.
    if (this.entries[to].hash !== before) this.#events.dispatchEvent(new Event('hashchange'))
  }

  #open(place: Place, stay: () => void) {
    this.opened.push(place)
    if (this.holdsDraft) return stay()
    // This look happens while `open` still runs, which tells PlaceHistory that the screen has
    // landed, even on the place it showed before.
    if (this.landsOn) return this.#show(this.landsOn)
    const { select: _select, ...shown } = place
    // Even with `slowly` at 0 the look comes after `open` has returned, like a screen that renders
    // later.
    setTimeout(() => this.#show(shown), this.slowly)
  }

  #show(place: Place) {
    this.screen = place
    this.history.look(place)
  }

  /** The person moves in the app and stays for a moment. */
  async to(...places: Place[]) {
    for (const place of places) {
      this.#show(place)
      await vi.advanceTimersByTimeAsync(SETTLE_MS)
    }
    return this
  }

  /**
   * The extra 10 ms let the place resolve and the screen show it before the 150 ms of settling run
   * out.
   */
  async go(by: number, ms = SETTLE_MS + 10) {
    this.#move(this.at + by)
    await vi.advanceTimersByTimeAsync(ms)
    return this
  }

  async paste(hash: string, ms = SETTLE_MS + 10) {
    // A null state marks an entry that the browser made for a typed address; PlaceHistory then
    // gives it the next step number.
    this.entries.splice(this.at + 1, Infinity, { state: null, hash })
    await this.go(1, ms)
  }

  /** The ids along the history, the current one in brackets. */
  get trail() {
    return this.entries
      .map(({ hash }, at) => {
        const id = readPlace(hash)?.id ?? hash
        return at === this.at ? `[${id}]` : id
      })
      .join(' ')
  }
}

test('a place is written once the screen has stayed on it, the first over the entry the page began on', async () => {
  const walk = new Walk()
  walk.history.look(A)
  await vi.advanceTimersByTimeAsync(100)
  // A second look at the waiting place does not restart its timer, so a settles at 150 ms and not
  // at 250.
  walk.history.look(A)
  await vi.advanceTimersByTimeAsync(50)
  expect(walk.trail).toBe('[a]')

  walk.history.look(B)
  // b was pushed at once but had not settled, so c is written over its entry and b is missing from
  // `settled`.
  await walk.to(C)
  expect(walk.trail).toBe('a [c]')
  expect(walk.settled).toEqual(['a', 'c'])
})

test('Back right after a press leads to the place that was left, as it was looked at last', async () => {
  const walk = await new Walk().to(A)
  // The new day only waits in the pending look; the press on b writes it into the entry of a
  // before pushing its own.
  walk.history.look({ ...A, day: '2026-03-01' })
  walk.history.look(B)
  expect(walk.trail).toBe('a [b]')
  await walk.go(-1)
  expect(walk.screen).toEqual({ ...A, day: '2026-03-01' })
  expect(walk.trail).toBe('[a] b')
})

test('an address that leads to what is up already is written as exactly as that', async () => {
  const walk = await new Walk().to(A, B)
  walk.landsOn = { ...B }
  // The landing is b, which the screen showed before the move. It is written because a look during
  // `open` clears the places that count as merely passed.
  await walk.paste('#/north/-/board')
  expect(walk.trail).toBe('a b [b]')
})

test('a place that was opened and closed in one moment leaves no step behind', async () => {
  const walk = await new Walk().to(A, B)
  walk.history.look({ ...B, panel: 'work' })
  // Coming back before the panel settled makes PlaceHistory go back one entry. The panel's entry
  // stays ahead, which is the second b in the trail.
  await walk.to(B)
  expect(walk.trail).toBe('a [b] b')
  await walk.go(-1)
  expect(walk.screen).toEqual(A)
})

test('Back and Forward walk the places, and a new move begins a new way', async () => {
  const walk = await new Walk().to(A, B, C)
  await walk.go(-2)
  expect(walk.screen).toEqual(A)
  expect(walk.trail).toBe('[a] b c')
  await walk.go(1)
  expect(walk.screen).toEqual(B)
  await walk.to(D)
  expect(walk.trail).toBe('a b [d]')
})

test('a screen that follows slowly does not write over the places it has yet to reach', async () => {
  const walk = await new Walk().to(A, B, C)
  walk.slowly = 2000
  await walk.go(-1)
  // The screen still shows c, the place it is leaving, so settling there must not overwrite the
  // entry of b.
  await walk.to(C)
  expect(walk.trail).toBe('a [b] c')

  // Back once more: the place between shows for a while before the last one does.
  await walk.go(-1, 1900)
  // Counted from the first move, a is asked for at 310 ms, b appears at 2000 and would settle at
  // 2150, and a follows at 2310. At 2210 b has settled as a passed place and was not written.
  expect(walk.screen).toEqual(B)
  expect(walk.trail).toBe('[a] b c')
  await vi.advanceTimersByTimeAsync(1000)
  expect(walk.screen).toEqual(A)
  expect(walk.trail).toBe('[a] b c')
})

test('a person who keeps to their work is left where they were, with the whole way before and behind', async () => {
  const walk = await new Walk().to(A, B, C)
  await walk.go(-1)
  walk.holdsDraft = true
  walk.steps.length = 0
  // The window reaches step 0 before the app refuses, then returns to step 1; the return opens
  // nothing, so `opened` gains just a.
  await walk.go(-1)
  expect(walk.steps).toEqual(['left 1', 'back 0', 'back 1'])
  expect(walk.trail).toBe('a [b] c')
  expect(walk.opened).toEqual([B, A])

  await walk.paste(writePlace(D))
  expect(walk.trail).toBe('a [b] d')
  walk.holdsDraft = false
  await walk.go(-1)
  expect(walk.screen).toEqual(A)
})

test('an entry whose place is gone keeps the place where it landed', async () => {
  const walk = await new Walk().to(A, B)
  walk.gone.set(writePlace(A), C)
  await walk.go(-1)
  expect(walk.screen).toEqual(C)
  expect(walk.trail).toBe('[c] b')
})

test('an address typed in is opened, and only what stays true is kept of it', async () => {
  const walk = await new Walk().to(A)
  await walk.paste(`${writePlace(B)}?select=e1`)
  expect(walk.opened).toEqual([{ ...B, select: 'e1' }])
  expect(walk.entries[walk.at]?.hash).toBe(writePlace(B))

  // This reads as no place, so popstate opens nothing; the hashchange reports it and writes the
  // current place over the address.
  await walk.paste('#/north/nowhere')
  expect(walk.told).toEqual(['unknown'])
  expect(walk.entries[walk.at]?.hash).toBe(writePlace(B))
})

test('a fragment of another use stays until the person moves on', async () => {
  // The entry keeps its foreign fragment but holds a in its state, which is how Back finds a
  // later.
  const walk = await new Walk('#section').to(A)
  expect(walk.trail).toBe('[#section]')
  await walk.to(B)
  expect(walk.trail).toBe('#section [b]')
  await walk.go(-1)
  expect(walk.screen).toEqual(A)
})

test('what is still being resolved when the source changes opens nothing and writes nothing', async () => {
  const walk = await new Walk().to(A, B)
  void walk.go(-1)
  // Stopping outdates the move while `nearest` is still awaited, so its answer is dropped.
  walk.stop()
  await vi.advanceTimersByTimeAsync(ARRIVAL_MS)
  expect(walk.opened).toEqual([])
})

const decisions: Place = { scope: 'north', page: 'decisions', id: 'd1' }

// The first row differs in `id`, which would be a push; the `oneStep` mark of its page makes it a
// replace.
test.each<{ way: string; from: Place; to: Place; step: string }>([
  { way: 'from decision to decision', from: decisions, to: { ...decisions, id: 'd2' }, step: 'replace' },
  { way: 'to another tab', from: A, to: { ...A, tab: 'names' }, step: 'replace' },
  { way: 'from a board to the home', from: A, to: { scope: 'north', page: 'home' }, step: 'push' },
  { way: 'to another focus of a chart', from: A, to: { ...A, focus: 'u1' }, step: 'push' },
  {
    way: 'to another look of the blocks',
    from: { scope: '', page: 'blocks' },
    to: { scope: '', page: 'blocks', look: 'at=north' },
    step: 'push',
  },
  { way: 'into the editor of a drawing', from: A, to: { ...A, edit: true }, step: 'push' },
  { way: 'to a side panel', from: A, to: { ...A, panel: 'work' }, step: 'push' },
])('the way $way is a $step', ({ from, to, step }) => {
  expect(stepBetween(from, to)).toBe(step)
})
