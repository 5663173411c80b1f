import type { ServerFrame } from '#shared/protocol/frames.ts'
import { CONNECTION_HEADER, ROUTES } from '#shared/protocol/routes.ts'

import { sees } from '../organisation/practiceScopes.ts'
import { forPerson, type RouteTable } from '../requests/routeTable.ts'
import { followedScopes, publishFrame } from './clientFrame.ts'
import type { Conversation, Conversations } from './conversations.ts'

/** The greeting, and a conversation whose frames travel as requests one way and as events the other. */
export function liveRoutes(conversations: Conversations): RouteTable {
  return {
    [`GET ${ROUTES.hello}`]: ({ person }) => Response.json(conversations.welcome(person)),

    [`GET ${ROUTES.events}`]: ({ person }) => {
      let conversation: Conversation | undefined
      const stream = new ReadableStream<Uint8Array>({
        start(events) {
          const send = (frame: ServerFrame) =>
            events.enqueue(new TextEncoder().encode(`data: ${JSON.stringify(frame)}\n\n`))
          const cut = () => {
            if (conversation) conversations.end(conversation)
            events.error(new Error('cut'))
          }
          conversation = conversations.begin({ person, send, cut })
        },
        cancel: () => conversation && conversations.end(conversation),
      })
      return new Response(stream, {
        headers: { 'content-type': 'text/event-stream', [CONNECTION_HEADER]: conversation?.id ?? '' },
      })
    },

    [`POST ${ROUTES.subscribe}`]: async ({ request, person }) => {
      const conversation = conversations.named(request.headers.get(CONNECTION_HEADER), person)
      if (!conversation) return new Response(null, { status: 404 })

      const asked = followedScopes(await request.json())
      const answer =
        asked.welcome || !conversation.isWelcome ? conversations.greet(conversation, asked) : undefined
      if (answer?.type === 'refused') return Response.json(answer, { status: 409 })

      const wanted = new Map(asked.scopes.map(({ scope, after }) => [scope, after]))
      for (const scope of conversation.follows.keys())
        if (!wanted.has(scope)) conversations.unfollow(conversation, scope)
      for (const [scope, after] of wanted)
        if (conversation.follows.get(scope) !== after) conversations.follow(conversation, { scope, after })
      return Response.json(answer ?? {})
    },

    [`POST ${ROUTES.ping}`]: async ({ request, person }) => {
      const conversation = conversations.named(request.headers.get(CONNECTION_HEADER), person)
      const { id } = (await request.json()) as { readonly id: string }
      conversation?.send({ type: 'pong', id })
      return Response.json({ pong: conversation !== undefined })
    },

    [`POST ${ROUTES.stats}`]: () => Response.json({}),

    'POST /api/scopes/:scope.../steps': forPerson(async ({ request, person }) => {
      // Somebody else may have signed in since the conversation began, and the step is not theirs.
      if (!conversations.named(request.headers.get(CONNECTION_HEADER), person))
        return new Response(null, { status: 404 })
      const step = publishFrame(await request.json())
      if (!step) return new Response(null, { status: 400 })
      const answer = await conversations.publish(step, person)
      return answer && Response.json(answer)
    }),

    'GET /api/scopes/:scope.../presence': forPerson(({ person, parts: [scope = ''] }) =>
      Response.json({ names: sees(person, scope) ? conversations.namesIn(scope) : [] }),
    ),
  }
}
