import type { IncomingMessage, RequestListener, ServerResponse } from 'node:http'
import { Readable } from 'node:stream'
import type { ReadableStream } from 'node:stream/web'

import type { SpokenVersions } from '#shared/protocol/protocolVersions.ts'
import { CONNECTION_HEADER, GENERATION_HEADER } from '#shared/protocol/routes.ts'

import type { Sessions } from '../signIn/sessions.ts'
import type { FindRoute } from './routeTable.ts'

/** Answers Node's requests by routes that know only the web's own `Request` and `Response`. */
export function answerRequests(
  find: FindRoute,
  sessions: Sessions,
  speaks: () => SpokenVersions,
): RequestListener {
  return (incoming, outgoing) => {
    answerOf(incoming, find, sessions, speaks())
      .catch((cause: unknown) => new Response(String(cause), { status: 500 }))
      .then((answer) => send(answer, incoming, outgoing))
      .catch(() => outgoing.destroy())
  }
}

async function answerOf(
  incoming: IncomingMessage,
  find: FindRoute,
  sessions: Sessions,
  { generation }: SpokenVersions,
) {
  const { method = 'GET', headers } = incoming
  if (method === 'OPTIONS') return new Response(null, { status: 204 })
  // As it refuses a connection.
  if ((headers[GENERATION_HEADER] ?? String(generation)) !== String(generation))
    return Response.json({ type: 'refused', reason: 'core' }, { status: 409 })

  const url = new URL(incoming.url ?? '/', 'http://server')
  const found = find(method, url.pathname)
  if (!found) return new Response('not found', { status: 404 })
  const body = method === 'GET' ? undefined : await bodyOf(incoming)
  const request = new Request(url, {
    method,
    headers: Object.entries(headers).map(([name, value]) => [name, String(value)] as [string, string]),
    ...(body && { body }),
  })
  return found.route({
    request,
    query: url.searchParams,
    parts: found.parts,
    person: sessions.personIn(headers),
  })
}

async function bodyOf(incoming: IncomingMessage): Promise<Uint8Array<ArrayBuffer>> {
  const parts: Buffer[] = []
  for await (const part of incoming) parts.push(part as Buffer)
  return new Uint8Array(Buffer.concat(parts))
}

async function send(answer: Response | undefined, { headers }: IncomingMessage, outgoing: ServerResponse) {
  if (!answer) {
    outgoing.destroy()
    return
  }
  outgoing.writeHead(answer.status, {
    ...forOtherPages(headers),
    ...Object.fromEntries(answer.headers),
    'set-cookie': answer.headers.getSetCookie(),
  })
  if (!answer.body) {
    outgoing.end()
    return
  }
  outgoing.flushHeaders()
  const body = Readable.fromWeb(answer.body as ReadableStream)
  outgoing.on('close', () => body.destroy())
  body.on('error', () => outgoing.destroy()).pipe(outgoing)
}

/** The desktop's pages come from elsewhere. Without a session of their own they learn no more than anybody. */
function forOtherPages(headers: IncomingMessage['headers']): Readonly<Record<string, string>> {
  if (headers.origin === undefined) return {}
  return {
    'access-control-allow-credentials': 'true',
    'access-control-allow-headers': headers['access-control-request-headers'] ?? '',
    'access-control-allow-methods': 'GET, POST, PUT, PATCH, DELETE',
    'access-control-allow-origin': headers.origin,
    'access-control-expose-headers': `${CONNECTION_HEADER}, etag`,
    vary: 'origin',
  }
}
