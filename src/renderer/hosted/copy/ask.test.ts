/*
 * Puts `ask` before a hosted test server and checks which answers it resolves with and which it
 * throws as `NotAnswered`. The first test goes through the rules for statuses; the second makes
 * the spoken generation depend on how often it was relearned, which shows how many attempts were
 * made.
 */
import { expect, test } from 'vitest'

import { AUTH_ROUTES, presenceRoute, ROUTES } from '#shared/protocol/routes.ts'
import { hostedServer, signedInPage } from '#test/drivers/hostedServer.ts'

import { ask, NotAnswered } from './ask.ts'

test('a read may find nothing, while a write that was not answered has failed', async () => {
  const environment = await hostedServer()
  const server = { origin: environment.origin, fetch: signedInPage(environment, 'Bo').fetch }
  await expect(ask(server, 'GET', AUTH_ROUTES.me)).resolves.toMatchObject({ body: { name: 'Bo' } })
  const nothing = await ask(server, 'GET', '/api/nothing')
  expect([nothing.status, nothing.body]).toEqual([404, undefined])
  await expect(ask(server, 'POST', '/api/nothing', { json: {} })).rejects.toThrow(NotAnswered)
  await expect(
    ask(server, 'POST', '/api/nothing', { bytes: Uint8Array.of(1), accept: [404] }),
  ).resolves.toMatchObject({ status: 404 })
  await expect(ask({ origin: environment.origin }, 'GET', presenceRoute('a'))).rejects.toMatchObject({
    status: 401,
  })
})

test('a server that speaks another generation now is asked once more in its own', async () => {
  const environment = await hostedServer({ speaks: { generation: 15, folderFormat: 18 } })
  const learned: number[] = []
  const speaking = (generations: readonly number[]) => ({
    origin: environment.origin,
    // Each relearning moves on by one entry: 16 goes with the first request, the next entry with
    // the repeated one.
    spokenGeneration: () => generations[learned.length] ?? 0,
    relearn: async () => learned.push(1) > 0,
  })
  await expect(ask(speaking([16, 15]), 'GET', ROUTES.hello)).resolves.toMatchObject({ status: 200 })
  learned.length = 0
  await expect(ask(speaking([16, 14, 15]), 'GET', ROUTES.hello)).rejects.toMatchObject({ status: 409 })
  // The repeat with 14 was refused as well and its 409 is thrown, so 15 is not tried.
  expect(learned).toHaveLength(1)
})
