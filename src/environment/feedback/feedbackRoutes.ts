/*
 * Serves a feedback board over HTTP, where people post items, vote, share and mark answers as
 * read, and an administrator replies on an HTML page. Everything lies in one record of the store's
 * `meta` part, which the handlers reach through `change`: it reads the record, lets a function
 * derive the next one and writes that back in one transaction. The JSON handlers then pass what
 * was kept through `boardFor`, so each answer shows the board as the asker sees it.
 */
import { randomUUID } from 'node:crypto'

import type { TransactionalStore } from '#renderer/storage/transactions/transactionalStore.ts'
import { accountOf } from '#shared/protocol/accountOf.ts'
import type { FeedbackDraft, VoteTarget } from '#shared/protocol/feedbackBoard.ts'
import type { HostedPerson } from '#shared/protocol/frames.ts'
import { FEEDBACK_LIMITS, FEEDBACK_ROUTES } from '#shared/protocol/serverRules.ts'

import { said } from '../repositories/repositoryRoute.ts'
import { type Asked, forPerson, type RouteTable } from '../requests/routeTable.ts'
import { escaped, serverPage } from '../signIn/serverPage.ts'
import { boardFor, type KeptFeedback, type KeptItem, NO_FEEDBACK, voteOf } from './feedbackBoards.ts'

const KEY = 'feedback'

/** What people say to those who run this server, and the page on which an administrator answers. */
export function feedbackRoutes(store: TransactionalStore): RouteTable {
  // Reading and writing share one transaction; split in two, a vote cast in between would be
  // overwritten. `by` must answer at once with the whole next record, since its result is stored
  // without waiting for a promise.
  const change = (by: (kept: KeptFeedback) => KeptFeedback) =>
    store.transaction(['meta'], 'write', async (tx) => {
      const next = by(((await tx.get('meta', KEY)) as KeptFeedback | undefined) ?? NO_FEEDBACK)
      tx.put('meta', KEY, next)
      return next
    })
  const changeItems = (by: (item: KeptItem) => KeptItem) =>
    change((kept) => ({ ...kept, items: kept.items.map(by) }))
  // Even a read takes a write transaction and puts the same record back, so the first one stores
  // the empty board.
  const read = () => change((kept) => kept)

  return {
    [`GET ${FEEDBACK_ROUTES.board}`]: forPerson(async ({ person }) =>
      Response.json(boardFor(await read(), person)),
    ),

    [`POST ${FEEDBACK_ROUTES.give}`]: forPerson(async ({ request, person }) => {
      const { share, ...draft } = await said<FeedbackDraft>(request)
      for (const field of ['title', 'body'] as const) {
        // Only the title must hold more than blanks; an empty body passes. The title is checked
        // first, so a draft with both fields too long is refused for `feedback.title`.
        const isEmpty = field === 'title' && draft.title.trim() === ''
        if (!isEmpty && draft[field].length <= FEEDBACK_LIMITS[field]) continue
        return Response.json({ refused: `feedback.${field}`, field }, { status: 400 })
      }
      // What the server decides comes after the draft, so it wins over a field of the same name
      // that was sent along.
      const item: KeptItem = {
        ...draft,
        id: randomUUID(),
        createdAt: new Date().toISOString(),
        by: { name: person.name, subject: accountOf(person) },
        ...(share && { shared: { as: 'author' } }),
      }
      // The new item goes to the front, and the next line relies on that when it answers with the
      // first one.
      const kept = await change(({ items, votes }) => ({ items: [item, ...items], votes }))
      return Response.json(boardFor(kept, person).items[0])
    }),

    [`POST ${FEEDBACK_ROUTES.vote}`]: forPerson(async ({ request, person }) => {
      const { target, on } = await said<{ target: VoteTarget; on: boolean }>(request)
      const vote = voteOf(target.kind, target.id, person)
      // The same vote is taken out before it is put in, so voting twice counts once, and taking
      // back a vote that was never cast changes nothing.
      const kept = await change(({ items, votes }) => ({
        items,
        votes: [...votes.filter((each) => each !== vote), ...(on ? [vote] : [])],
      }))
      return Response.json(boardFor(kept, person))
    }),

    [`POST ${FEEDBACK_ROUTES.share}`]: forPerson(async ({ request, person }) => {
      const { item: id, on } = await said<{ item: string; on: boolean }>(request)
      // An unknown id is nobody's own: most people get a 403 for it, while an administrator gets
      // the board back unchanged.
      const isOwn = (await read()).items.some((item) => item.id === id && isBy(person)(item))
      if (!isOwn && person.role !== 'administrator') {
        return Response.json({ refused: 'auth' }, { status: 403 })
      }
      const kept = await changeItems((item) => {
        if (item.id !== id) return item
        // The old mark goes first, so turning sharing off leaves no `shared` field at all. An
        // administrator who shares an item of their own still does so as its author.
        const { shared: _, ...own } = item
        return on ? { ...own, shared: { as: isOwn ? 'author' : 'administrator' } } : own
      })
      return Response.json(boardFor(kept, person))
    }),

    [`POST ${FEEDBACK_ROUTES.read}`]: forPerson(async ({ person }) => {
      const kept = await changeItems((item) => (isBy(person)(item) ? { ...item, isUnread: false } : item))
      return Response.json(boardFor(kept, person))
    }),

    'GET /admin/feedback': forAdministrator(async () => {
      const { items } = await read()
      return serverPage(items.map(answerForm).join('') || '<p>Nobody has said anything yet.</p>')
    }),

    'POST /admin/feedback': forAdministrator(async ({ request }) => {
      const answer = new URLSearchParams(await request.text())
      const [id, reply] = [answer.get('item'), answer.get('reply') ?? '']
      const repliedAt = new Date().toISOString()
      // A second answer replaces the first and makes the item unread again for its writer.
      await changeItems((item) => (item.id === id ? { ...item, reply, repliedAt, isUnread: true } : item))
      // With a 303 the browser fetches the page by GET, so reloading it does not send the answer
      // again.
      return new Response(null, { status: 303, headers: { location: '/admin/feedback' } })
    }),
  }
}

const isBy = (person: HostedPerson) => {
  const account = accountOf(person)
  return ({ by }: KeptItem) => accountOf(by) === account
}

const forAdministrator = (answer: (asked: Asked) => Promise<Response>) =>
  forPerson((asked) =>
    asked.person.role === 'administrator' ? answer(asked) : new Response(null, { status: 403 }),
  )

/**
 * The form names no action, so it posts back to the address of the page, and the hidden field
 * tells which item is meant. An earlier answer is filled in for editing.
 */
const answerForm = ({ id, title, body, by, reply = '' }: KeptItem) => `<form method="post">
  <h2>${escaped(title)}</h2>
  <p>${escaped(by.name)}: ${escaped(body)}</p>
  <input type="hidden" name="item" value="${escaped(id)}">
  <textarea name="reply" aria-label="Answer">${escaped(reply)}</textarea>
  <button>Answer</button>
</form>`
