/*
 * Drives the progress client against a scripted server and a storage held in a Map. It covers
 * which badges count as new, how failed readings and refused moves are told, and that a late
 * answer is dropped once the person has changed.
 */
import { expect, test, vi } from 'vitest'

import { progressClient } from './progressClient.ts'

const earned = (...badges: readonly (readonly [string, number])[]) => ({
  counted: true,
  badges: badges.map(([badge, at]) => ({ badge, at })),
})

/** A server whose next answers the test says in their order: a status, with or without words. */
function learning(subject: string | undefined = 'bo') {
  const answers: (readonly [number, object?])[] = []
  const stored = new Map<string, string>()
  const [report, onNotTaken] = [vi.fn(), vi.fn<() => void>()]
  const client = progressClient({
    origin: 'https://server',
    // Answers are used up in order, one for each request; once none is left, the server says 404.
    fetch: async () => {
      const [status, body] = answers.shift() ?? [404]
      return new Response(body && JSON.stringify(body), { status })
    },
    subject: () => subject,
    storage: { getItem: (key) => stored.get(key) ?? null, setItem: (key, text) => stored.set(key, text) },
    report,
    onNotTaken,
  })
  return { client, onNotTaken, report, says: (...next: typeof answers) => void answers.push(...next) }
}

test('a badge is new once it was earned after the first look, until it was seen', async () => {
  const { client, says } = learning()
  says([200, earned(['firstElement', 100])], [200, earned(['firstElement', 100], ['firstFix', 300])])
  await client.ask()
  expect(client.fresh()).toEqual([])

  // The toast is set at once, but fresh needs the reading that heard starts without waiting for
  // it, hence the waitFor. The first look left the mark at 100, so only the badge at 300 is new.
  client.heard(['firstFix'])
  await vi.waitFor(() => expect(client.fresh()).toEqual(['firstFix']))
  expect(client.toast()).toEqual(['firstFix'])
  client.seen()
  client.dismiss()
  expect([client.fresh(), client.toast()]).toEqual([[], undefined])
})

test.each([
  [401, { absent: true, failed: false, kept: false, reports: 0 }],
  [404, { absent: true, failed: false, kept: false, reports: 0 }],
  [503, { absent: false, failed: true, kept: true, reports: 1 }],
])('a reading that is answered %i', async (status, { absent, failed, kept, reports }) => {
  const { client, says, report } = learning()
  // The first reading succeeds so that there is something to keep or to drop when the second one
  // fails.
  says([200, earned()], [status])
  await client.ask()
  await client.ask()
  expect([client.absent(), client.failed(), client.now() !== undefined]).toEqual([absent, failed, kept])
  expect(report).toHaveBeenCalledTimes(reports)
})

test('a move that is refused brings how things stand, or the person is told', async () => {
  const { client, says, onNotTaken } = learning()
  // Only a 409 may replace what is held. The 400 also carries an answer, but its 9 points are
  // ignored and the 7 stay.
  says([409, { answer: { counted: true, points: 7 } }], [400, { counted: true, points: 9 }])
  expect(await client.move({ move: 'done', path: 'elements', step: 1 })).toBe(false)
  expect(client.now()?.points).toBe(7)
  expect(onNotTaken).not.toHaveBeenCalled()
  expect(await client.accept('weekly')).toBe(false)
  expect(client.now()?.points).toBe(7)
  expect(onNotTaken).toHaveBeenCalledTimes(1)

  // A proxy has answered in place of the server.
  says([200])
  expect(await client.move({ move: 'done', path: 'elements', step: 1 })).toBe(false)
  expect(onNotTaken).toHaveBeenCalledTimes(2)
})

test('what was asked for one person is not shown to the next', async () => {
  const { client, says } = learning()
  says([200, earned(['firstElement', 100])])
  const asked = client.ask()
  // Forgetting while the request is under way moves the turn on, so the answer arrives for an old
  // turn and is not held.
  client.forget()
  await asked
  expect(client.now()).toBeUndefined()
})
