/*
 * Tests the feedback client in two ways. The first test runs three people against a hosted server
 * and follows one item from writing to its answer. The others use a fetch that is answered by
 * hand, so that answers can arrive late, out of order or as failures.
 */
import { expect, test, vi } from 'vitest'

import type { FeedbackBoard, FeedbackDraft } from '#shared/protocol/feedbackBoard.ts'
import { hostedServer, signedInPage } from '#test/drivers/hostedServer.ts'

import { feedbackClient } from './feedbackClient.ts'

const draft: FeedbackDraft = {
  kind: 'idea',
  title: 'Print larger',
  body: 'For the **wall**.',
  context: { build: '1.0', core: 'abc', platform: 'web', language: 'en', page: 'board' },
}

test('what one person writes others support, and its answer is new until it was read', async () => {
  const environment = await hostedServer()
  const { origin } = environment
  const clientOf = (name: string) => {
    const { fetch } = signedInPage(environment, name)
    return { fetch, ...feedbackClient({ origin, fetch, report: () => {} }) }
  }
  const [bo, ada, dov] = [clientOf('Bo'), clientOf('Ada'), clientOf('Dov')]
  // give() adds the item only to a board already held; without this reading now() could still be
  // undefined right after it.
  await bo.ask()
  const given = await bo.give(draft)
  const id = 'item' in given ? given.item.id : ''
  expect(bo.now()?.items).toMatchObject([{ id, author: { you: true }, context: { page: 'board' } }])

  await ada.ask()
  expect(await ada.vote({ kind: 'item', id }, true)).toBe(true)
  expect(ada.now()?.items).toMatchObject([{ votes: 1, voted: true, author: { you: false, name: 'Bo' } }])
  // The context goes to the person who wrote the item, not to the others.
  expect(ada.now()?.items[0]?.context).toBeUndefined()
  // Dov did not write the item and gets the reason of the refusal; undefined means that Bo's share
  // was taken.
  expect([await dov.share(id, true), await bo.share(id, true)]).toEqual(['auth', undefined])
  const body = new URLSearchParams({ item: id, reply: 'We will.' })
  // Posted as a form, past Bo's client, which learns of the reply only with its next ask().
  await ada.fetch(`${origin}/admin/feedback`, { method: 'POST', body })

  await bo.ask()
  expect(bo.now()).toMatchObject({ unread: 1, items: [{ reply: 'We will.', unread: true }] })
  await bo.read()
  // read() has already set the count to 0 on the page; asking again shows that the server has it
  // so too.
  await bo.ask()
  expect(bo.now()?.unread).toBe(0)
  expect(await bo.give({ ...draft, title: ' ' })).toEqual({ refused: 'feedback.title', field: 'title' })
})

const request = { id: 'r1', title: 'Print', body: '', status: 'open', votes: 1, voted: false }
const boardWith = (votes: number) =>
  ({ items: [], releases: [], unread: 0, requests: [{ ...request, votes }] }) as unknown as FeedbackBoard

/** A server that answers when and as the test says. */
function answering() {
  // Requests in the order they were made, so `at` counts from 0 over readings and votes alike.
  const waiting: ((answer: Response) => void)[] = []
  const fetch = vi.fn(() => new Promise<Response>((settle) => waiting.push(settle)))
  const client = feedbackClient({ origin: 'https://server', fetch, report: () => {} })
  return {
    client,
    fetch,
    votes: () => client.now()?.requests[0]?.votes,
    /** The answer to the request of that number. */
    async answers(at: number, said: FeedbackBoard | number) {
      waiting[at]!(typeof said === 'number' ? new Response(null, { status: said }) : Response.json(said))
      // Lets the client work through the answer before the test looks at it.
      await new Promise((over) => setTimeout(over))
    },
  }
}

test('of several readings the newest stands, whichever is answered last', async () => {
  const { client, votes, answers } = answering()
  void client.ask()
  void client.ask()
  await answers(1, boardWith(2))
  // The older reading holds turn 1 while the client is at 2, so its board with 1 vote is dropped.
  await answers(0, boardWith(1))
  expect([votes(), client.state()]).toEqual([2, 'ready'])
})

// The first three say that there is no board for this person, so it goes; a 503 says nothing of
// the kind, and the board with 1 vote stays.
test.each([
  [404, 'absent', undefined],
  [401, 'nobody', undefined],
  [403, 'noRole', undefined],
  [503, 'failed', 1],
])('a reading that is answered %i leaves the board %s', async (status, state, left) => {
  const { client, votes, answers } = answering()
  void client.ask()
  await answers(0, boardWith(1))
  void client.ask()
  await answers(1, status)
  expect([client.state(), votes()]).toEqual([state, left])
})

test('a vote that got lost is taken back, but never off the board of somebody else', async () => {
  const { client, votes, answers, fetch } = answering()
  void client.ask()
  await answers(0, boardWith(1))
  void client.vote({ kind: 'request', id: 'r1' }, true)
  expect(votes()).toBe(2)
  await answers(1, 500)
  // The three requests are the reading, the vote, and the reading that follows a lost vote.
  expect([votes(), fetch.mock.calls.length]).toEqual([1, 3])

  void client.vote({ kind: 'request', id: 'r1' }, true)
  // Moves the edition on, so the vote still under way no longer matches the board that comes next.
  client.forget()
  void client.ask()
  await answers(4, boardWith(5))
  // Request 3 is the second vote. Undoing it here would take a vote off the new board with 5.
  await answers(3, 500)
  expect(votes()).toBe(5)
})
