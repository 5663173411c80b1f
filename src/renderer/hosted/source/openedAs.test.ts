import { expect, test, vi } from 'vitest'

import type { WelcomeFrame } from '#shared/protocol/frames.ts'

import { openedAs } from './openedAs.ts'

test('on the desktop, what one person could not send goes out under nobody else', async () => {
  const ada = { name: 'Ada', subject: 'ada', role: 'contributor' } as const
  const page = { location: { hash: '' } }
  vi.stubGlobal('window', page)
  vi.stubGlobal('sessionStorage', { getItem: () => null, setItem() {} })
  vi.stubGlobal('desktop', { invokeHook: async () => true })
  const fetched = vi.fn<typeof fetch>(async () => Response.json({ ...ada, name: 'Bo', subject: 'bo' }))
  vi.stubGlobal('fetch', fetched)
  const { askedAsThem } = openedAs({ you: ada } as unknown as WelcomeFrame, {
    origin: 'https://work.example',
    report() {},
    notices: { refused() {} } as never,
    words: () => (key) => key,
    channel: () => ({ park() {}, resume() {} }),
    forget() {},
    reload: async () => false,
  })
  const route = 'https://work.example/api/scope'
  // The host already sends along who has signed in, and this page has not heard who that is.
  await expect(askedAsThem(route, { method: 'POST' })).rejects.toThrow('hosted.signedInAnew')
  expect(fetched).not.toHaveBeenCalledWith(route, expect.anything())
})
