import { expect, test, vi } from 'vitest'

import type { Environment } from '#environment/environment.ts'
import { greet } from '#main/hosted/greeting.ts'
import type { DesktopHosted } from '#renderer/host/desktopHosted.ts'
import { translator } from '#shared/words/translate.ts'
import { hostedServer } from '#test/drivers/hostedServer.ts'

import { type ConnectSettings, connectTo } from './connectTo.ts'
import { refusalSentence } from './refusalSentence.ts'
import { shakeHands } from './shakeHands.ts'
import { typedAddress } from './typedAddress.ts'

test.each([
  { typed: ' work.example ', origin: 'https://work.example' },
  { typed: 'localhost:8080', origin: 'https://localhost:8080' },
  { typed: 'http://work.example:81/a?b#c', origin: 'http://work.example:81' },
  { typed: 'mailto:jan@work.example', origin: undefined },
  { typed: 'ftp://work.example', origin: undefined },
  { typed: 'https://jan:secret@work.example', origin: undefined },
  { typed: 'two words', origin: undefined },
])('"$typed" is read as $origin', ({ typed, origin }) => {
  expect(typedAddress(typed)).toBe(origin)
})

const welcome = { type: 'welcome', protocol: 1, coreCommit: 'c' }
test.each([
  { answer: Response.json(welcome), result: { welcome: { you: null } } },
  { answer: Response.json(null), result: { refused: 'notAnEnvironment', status: 200 } },
  { answer: new Response('<html>'), result: { refused: 'notAnEnvironment', status: 200 } },
  { answer: new Response('', { status: 502 }), result: { refused: 'unreachable' } },
  {
    answer: Response.json({ reason: 'closed', sentence: 'Back at nine.' }, { status: 503 }),
    result: { refused: 'closed', sentence: 'Back at nine.' },
  },
])('a page understands what answers at an address: $result', async ({ answer, result }) => {
  expect(await shakeHands('https://a.example', async () => answer)).toMatchObject(result)
})

test('a server says itself why it refuses, but for what is no server to work on', () => {
  const s = (key: string) => key
  const sentence = 'Ours.'
  expect(refusalSentence({ refused: 'closed', sentence }, s)).toBe('Ours.')
  expect(refusalSentence({ refused: 'feedbackHub', sentence }, s)).toBe('hosted.refused.feedbackHub')
  expect(refusalSentence({ refused: 'constructor' }, s)).toBe('hosted.refused.unreachable')
})

/** The desktop's side of it, where the person signs in as this one or gives up. */
function onDesktop({ signIn }: Environment, { as, reachable = true }: { as?: string; reachable?: boolean }) {
  let session: string | undefined
  const host: Pick<DesktopHosted, 'hello' | 'server' | 'signIn'> = {
    hello: ({ origin }) => greet(origin, {}, session),
    async signIn() {
      session = as && signIn(as)
      return as !== undefined
    },
    server: async () => ({ reachable, recent: [] }),
  }
  return { host: host as DesktopHosted }
}

const settings: ConnectSettings = {
  s: translator('en'),
  report() {},
  reload: () => Promise.reject(new Error('nothing asks for it')),
}

test('on the desktop a server opens once somebody is signed in to it', async () => {
  const environment = await hostedServer()
  const { origin: server } = environment
  const given = { ...settings, ...onDesktop(environment, { as: 'Bo' }) }
  const opened = { opening: { server, welcome: { you: { name: 'Bo' } } } }
  expect(await connectTo(server, false, given)).toMatchObject(opened)
  const again = { ...given, openNow: server, signedInNow: true }
  expect(await connectTo(server, false, again)).toEqual({ isOpen: true })

  const givingUp = { ...settings, ...onDesktop(environment, {}) }
  expect(await connectTo(server, false, givingUp)).toMatchObject({
    unfinished: server,
    problem: { where: 'hosted.signIn', key: 'hosted.dialog.signIn' },
  })
})

test.each([
  { why: 'may not reach the server yet', reachable: false, isOpen: false },
  { why: 'has it open for somebody else', reachable: true, isOpen: true },
])('a page that $why is loaded again, unless that would lose work', async ({ reachable, isOpen }) => {
  const environment = await hostedServer()
  const { origin } = environment
  for (const isReloading of [true, false]) {
    const connected = await connectTo(origin, true, {
      ...settings,
      ...onDesktop(environment, { as: 'Ada', reachable }),
      openNow: isOpen ? origin : undefined,
      signedInNow: isOpen,
      reload: async () => isReloading,
    })
    expect(connected).toEqual({ isReloading })
  }
})

test('an older server opens, and one that cannot be spoken to offers no program in the clear', async () => {
  const older = await hostedServer({ speaks: { generation: 15, folderFormat: 18 } })
  expect(await connectTo(older.origin, false, settings)).toMatchObject({
    opening: { welcome: { generation: 15 } },
  })
  const newer = await hostedServer({ speaks: { generation: 17, folderFormat: 20 } })
  expect(await connectTo(newer.origin, false, settings)).toEqual({
    sentence: settings.s('hosted.update.mismatch'),
  })
})

test('a browser tab that may not reach a server offers to open it in a tab of its own', async () => {
  // What the policy of the page makes of it.
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')))
  const settings = { s: translator('en'), report() {}, reload: async () => true }
  const server = 'http://127.0.0.1:4690'
  expect(await connectTo(server, false, settings)).toMatchObject({ ownTab: server })
  vi.unstubAllGlobals()
})
