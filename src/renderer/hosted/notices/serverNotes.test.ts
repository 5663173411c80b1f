/*
 * Exercises the helpers that tell a person how things stand with a server: recent activity, how
 * the server is reached, the note on sharing, and the place in an address that is kept over a
 * sign-in. Activity is read from a test server and then from fixed answers, the timing tests run
 * on fake timers, and storage is a map in memory. Several tests are sequences in which later
 * expectations rest on the state that earlier calls left behind.
 */
import { expect, test, vi } from 'vitest'

import { changeScope } from '#renderer/model/repositories/changeScopes.ts'
import { nodeAt } from '#renderer/model/repositories/readScopes.ts'
import { salesServer, signedInPage } from '#test/drivers/hostedServer.ts'
import { addDuty } from '#test/drivers/storeContract.ts'

import { keepFragment, restoreKeptFragment } from './keepFragment.ts'
import { reaching, STILL_SAVING_MS } from './reaching.ts'
import { recentActivity } from './recentActivity.ts'
import { sharingNote } from './sharingNote.ts'

test('the activity of a scope says who did what, and which of it was the reader', async () => {
  const { environment } = await salesServer()
  const { scopes } = environment.repositoriesFor('Bo')
  await changeScope(scopes, 'sales', () => [addDuty('buy')])
  const { id } = nodeAt((await scopes.tree()).root, 'sales')!
  const { fetch } = signedInPage(environment, 'Bo')
  const asked = { origin: environment.origin, fetch, elsewhere: () => 'elsewhere' }
  const lines = await recentActivity({ ...asked, subject: () => 'bo' })(id)
  expect(lines).toMatchObject([{ mine: true }, { by: 'Ada' }])
  expect(lines?.[0]).not.toHaveProperty('by')
  // Without a subject no step can be the reader's own, so Bo's step now carries a name instead of
  // the mark.
  expect(await recentActivity({ ...asked, subject: () => undefined })(id)).toMatchObject([
    { by: 'Bo' },
    { by: 'Ada' },
  ])
  // Undefined means that the server did not say, which a caller can tell from an empty list of
  // steps.
  expect(await recentActivity({ ...asked, subject: () => 'bo' })('nothing')).toBeUndefined()
})

test.each([
  { what: 'steps that are no list', body: { steps: 'all' }, told: undefined },
  {
    what: 'steps that do not read',
    body: {
      steps: [
        null,
        { summary: { key: 'shell.quit' } },
        { summary: { key: 'activity.scopeMoved', to: 'a' }, machine: true },
      ],
    },
    told: [{ summary: { key: 'activity.scopeMoved', to: 'a', from: 'elsewhere' }, at: 0, unattended: true }],
  },
])('of $what only what can be told is told', async ({ body, told }) => {
  const read = recentActivity({
    origin: '',
    fetch: async () => Response.json(body),
    subject: () => undefined,
    elsewhere: () => 'elsewhere',
  })
  // Of the three steps the first has no summary and the second a key outside “activity.”, so both
  // are dropped. The move stays: its missing “from” takes the word of elsewhere(), its missing
  // time reads as 0, and a machine's step names nobody.
  expect(await read('a')).toEqual(told)
})

test('saving is said to last only while the server could have answered', () => {
  vi.useFakeTimers({ now: 1000 })
  const reach = reaching()
  const told = vi.fn()
  reach.onChange(told)
  const [one, two] = [
    { changeId: 'a', state: 'sent' },
    { changeId: 'b', state: 'sent' },
  ] as const
  reach.watching([one])
  // setSystemTime() moves the clock without running timers, so the alarm set for 9000 does not
  // ring on the way.
  vi.setSystemTime(4000)
  reach.watching([one, two])
  vi.setSystemTime(9000)
  // The oldest step counts: a was sent at 1000, so 9000 - 1000 = 8000, though b has been on its
  // way for just 5000.
  expect(reach.sendingFor([one, two])).toBe(8000)
  // A connection that is up restarts both steps at 9000, tells once and sets the alarm anew for
  // 17000.
  reach.heardConnection(true)
  vi.advanceTimersByTime(1000)
  expect([reach.sendingFor([one, two]), told.mock.calls.length]).toEqual([1000, 1])
  // The clock runs from 10000 to 18000 and passes the alarm at 17000, which is the second call.
  vi.advanceTimersByTime(STILL_SAVING_MS)
  expect(told).toHaveBeenCalledTimes(2)
  reach.watching([])
  expect(reach.sendingFor([one])).toBe(0)
  reach.stop()
})

test('a first reading that failed is made again, and a later one changes nothing', async () => {
  vi.useFakeTimers()
  const reach = reaching()
  const again = vi.fn()
  reach.readAgainBy(again)
  // reads() hands back the very promise it was given, so the rejection has to be caught here. Its
  // own handler was attached first and has therefore run once this settles.
  const failing = () => reach.reads(Promise.reject(new Error('away'))).catch(() => {})
  await failing()
  expect([reach.firstRead(), reach.nextTry()! > Date.now()]).toEqual(['failed', true])
  reach.tryNow()
  expect([reach.firstRead(), again.mock.calls.length]).toEqual(['reading', 1])
  await failing()
  // The second failure set a new timer, and its ringing is what asks for the second time.
  vi.runAllTimers()
  expect(again).toHaveBeenCalledTimes(2)
  await reach.reads(Promise.resolve())
  // After one answer a failure neither changes the state nor sets a timer.
  await failing()
  expect(reach.firstRead()).toBe('answered')
  reach.stop()
})

test.each([
  { role: undefined, sharing: 'people', asking: true, due: false },
  { role: 'contributor', sharing: 'people', asking: false, due: false },
  { role: 'administrator', sharing: 'people', asking: true, due: true },
  { role: 'administrator', sharing: undefined, asking: true, due: false },
  { role: 'administrator', sharing: 'nobody', asking: false, due: false },
] as const)(
  'the note on sharing is for administrators whose feedback people read: $role, $sharing',
  (row) => {
    const kept = new Map<string, string>()
    const storage = {
      getItem: (key: string) => kept.get(key) ?? null,
      setItem: (key: string, text: string) => void kept.set(key, text),
    }
    // Without a value for sharing there is no board and the state is “unknown”, so for an
    // administrator the note is not due but may still become so.
    const board = row.sharing && { items: [], requests: [], releases: [], unread: 0, sharing: row.sharing }
    let subject = 'ada'
    const note = sharingNote({
      origin: 'https://a.example',
      signedIn: {
        standing: () =>
          row.role ? { asked: true, who: { name: subject, role: row.role } } : { asked: false },
      },
      feedback: { now: () => board, state: () => (board ? 'ready' : 'unknown') },
      storage,
    })
    expect([note.asking(), note.due()]).toEqual([row.asking, row.due])
    note.seen()
    expect(note.due()).toBe(false)
    // The mark is stored under the account, so what ada has seen does not silence the note for bo.
    subject = 'bo'
    expect(note.due()).toBe(row.due)
  },
)

test('the place in an address outlives the sign-in, on that very page and once', () => {
  const kept = new Map<string, string>()
  const pageAt = (href: string) => {
    const { hash, pathname, search } = new URL(href, 'https://a.example')
    const moved: unknown[] = []
    const sessionStorage = {
      getItem: (key: string) => kept.get(key) ?? null,
      setItem: (key: string, text: string) => void kept.set(key, text),
      removeItem: (key: string) => void kept.delete(key),
    }
    const history = { state: 1, replaceState: (...to: unknown[]) => moved.push(to) }
    const page = { history, location: { hash, pathname, search }, sessionStorage } as unknown as Window
    return { page, moved }
  }
  const restored = (href: string) => {
    const { page, moved } = pageAt(href)
    restoreKeptFragment(page)
    return moved
  }
  keepFragment(pageAt('/a?b=1#/sales').page)
  expect(restored('/a?b=1')).toEqual([[1, '', '/a?b=1#/sales']])
  expect(restored('/a?b=1')).toEqual([])
  // A hash given by the caller wins over that of the page, and a bare “#” names no place worth
  // keeping.
  keepFragment(pageAt('/a#/sales').page, '#')
  expect(kept.size).toBe(0)
  // The first page has another address and the second a place of its own, so neither is moved. The
  // entry is gone all the same, because it is taken out of storage before anything is compared.
  for (const elsewhere of ['/other', '/a#/here']) {
    keepFragment(pageAt('/a#/sales').page)
    expect([restored(elsewhere), kept.size]).toEqual([[], 0])
  }

  const { page } = pageAt('/a')
  // Here the property itself throws when it is read, so even reaching for the storage must happen
  // inside the try.
  Object.defineProperty(page, 'sessionStorage', {
    get() {
      throw new DOMException('The browser keeps nothing here', 'SecurityError')
    },
  })
  expect(() => restoreKeptFragment(page)).not.toThrow()
})
