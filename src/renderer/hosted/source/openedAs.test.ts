import { beforeEach, expect, test, vi } from 'vitest'

import type { HostedPerson, WelcomeFrame } from '#shared/protocol/frames.ts'

import { openedAs } from './openedAs.ts'

const ORIGIN = 'https://work.example'
const ada: HostedPerson = { name: 'Ada', subject: 'ada', role: 'contributor' }
const bo: HostedPerson = { name: 'Bo', subject: 'bo', role: 'contributor' }

const fetched = vi.fn<typeof fetch>()
const refused = vi.fn<() => void>()
beforeEach(() => {
  const kept = new Map<string, string>()
  vi.stubGlobal('window', { location: { hash: '' } })
  vi.stubGlobal('sessionStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => kept.set(key, value),
    removeItem: (key: string) => kept.delete(key),
  })
  vi.stubGlobal('desktop', { invokeHook: async () => true })
  vi.stubGlobal('fetch', fetched)
})

/** The page in a desktop window, as the server greets it; answers how often it loads itself again. */
function pageOf(you: HostedPerson | null) {
  const reload = vi.fn(async (before: () => void) => {
    before()
    return false
  })
  const page = openedAs({ you } as WelcomeFrame, {
    origin: ORIGIN,
    report() {},
    notices: { refused } as never,
    words: () => (key) => key,
    channel: () => ({ park() {}, resume() {} }),
    forget() {},
    reload,
  })
  async function signIn(person: HostedPerson) {
    fetched.mockImplementation(async () => Response.json(person))
    await page.who.signIn()
    return reload.mock.calls.length
  }
  return { ...page, signIn }
}

test('on the desktop, what one person could not send goes out under nobody else', async () => {
  fetched.mockImplementation(async () => Response.json(bo))
  // The host already sends along who has signed in, and this page has not heard who that is.
  const sent = pageOf(ada).askedAsThem(`${ORIGIN}/api/scope`, { method: 'POST' })
  await expect(sent).rejects.toThrow('hosted.signedInAnew')
  expect(fetched).not.toHaveBeenCalledWith(`${ORIGIN}/api/scope`, expect.anything())
})

test('whoever has signed in as somebody else by mistake gets in at once as themselves', async () => {
  expect(await pageOf(null).signIn(bo)).toBe(1)
  await pageOf(bo).who.signOut()
  expect(await pageOf(null).signIn(ada)).toBe(1)
  expect(refused).not.toHaveBeenCalled()
})
