/*
 * Fires failed-load events at a private event target and looks at what the listener asked,
 * reported and reloaded. Clock, tab storage and server answers are plain closures, so the reload
 * window is tested without waiting. By default conditions allow a reload, and each case overrides
 * just what it is about.
 */
import { expect, test } from 'vitest'

import { STALE_SCRIPTS_EVENT } from './missingScript.ts'
import { type StaleScripts, reloadOnStaleScripts } from './reloadOnStaleScripts.ts'

const MINUTE = 60_000

async function failedLoads(times: readonly number[], given: Partial<StaleScripts> = {}, names = '/part.js') {
  const seen = { asked: [] as string[], reports: [] as string[], reloads: 0 }
  const target = new EventTarget()
  const stored = new Map<string, string>()
  let now = 0
  const stop = reloadOnStaleScripts({
    diagnostics: { report: ({ level, message }) => void seen.reports.push(`${level}: ${message}`) },
    reload: () => void (seen.reloads += 1),
    mayReload: () => true,
    target,
    tab: () => ({
      getItem: (key) => stored.get(key) ?? null,
      setItem: (key, value) => void stored.set(key, value),
    }),
    now: () => now,
    isOnline: () => true,
    // push returns the new length, so this notes the address and answers true in one go.
    isGone: async (address) => seen.asked.push(address) > 0,
    entry: () => '/entry.js',
    ...given,
  })
  // The loop assigns the outer variable that the clock above reads, so each event happens at its
  // own time.
  for (now of times) {
    const payload = new Error(`Unable to load ${names}`)
    target.dispatchEvent(Object.assign(new Event(STALE_SCRIPTS_EVENT), { payload }))
    // The listener works on after dispatch returns. A timer runs after its pending promise steps,
    // so one event is settled before the next begins.
    await new Promise((resolve) => setTimeout(resolve))
  }
  stop()
  return seen
}

test('a page whose scripts are gone loads itself again, but not over and over', async () => {
  // The first failure finds no note and reloads. The second comes 29,999 ms later, inside the
  // 30,000 ms window, so it is reported as an error; at exactly 30,000 ms a reload is allowed
  // again.
  const soon = await failedLoads([MINUTE, MINUTE + 29_999])
  expect(soon).toMatchObject({ asked: ['/part.js', '/part.js'], reloads: 1 })
  expect(soon.reports.at(-1)).toMatch(/^error: .* did not bring it$/)
  expect(await failedLoads([MINUTE, MINUTE + 30_000])).toMatchObject({ reloads: 2 })
})

test.each<{ when: string; given: Partial<StaleScripts>; asked: readonly string[]; report: RegExp }>([
  { when: 'offline', given: { isOnline: () => false }, asked: [], report: /^warn: .*offline/ },
  { when: 'work would be lost', given: { mayReload: () => false }, asked: [], report: /^warn: .*over work/ },
  {
    when: 'the server still has them',
    given: { isGone: async () => false },
    asked: [],
    report: /^warn: .*still has it/,
  },
  {
    when: 'the tab cannot note the reload',
    given: {
      tab() {
        // Reading the note already fails here, which counts as no first reload: without a note, a
        // loop could not be stopped.
        throw new Error('refused')
      },
    },
    asked: ['/part.js'],
    report: /^error/,
  },
])('it does not load again when $when', async ({ given, asked, report }) => {
  const seen = await failedLoads([MINUTE], given)
  expect(seen).toMatchObject({ asked, reloads: 0, reports: [expect.stringMatching(report)] })
})

test.each([
  ['https://a.example/assets/look-1a.css?v=2', 'https://a.example/assets/look-1a.css?v=2'],
  ['"/assets/part.mjs"', '/assets/part.mjs'],
  ['a module without a name', '/entry.js'],
])('a failure that names %s leads to %s', async (names, asked) => {
  // Where the message holds no address, the page's entry script is asked about instead.
  expect(await failedLoads([MINUTE], {}, names)).toMatchObject({ asked: [asked] })
})
