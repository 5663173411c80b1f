import { recordOf } from '#shared/files/jsonRecord.ts'
import { given } from '#shared/given.ts'
import { GENERATION } from '#shared/protocol/protocolVersions.ts'
import { GENERATION_HEADER } from '#shared/protocol/routes.ts'

/** A hosted server, as its repositories ask it. */
export interface AskedServer {
  readonly origin: string
  readonly fetch?: typeof fetch
  readonly spokenGeneration?: () => number
  /** Asks the server again which generation it speaks; answers whether it is spoken to differently now. */
  readonly relearn?: () => Promise<boolean>
}

export interface Question {
  readonly json?: unknown
  readonly bytes?: Uint8Array<ArrayBuffer>
  /** Of what is held here: the server then only says whether it still stands. */
  readonly etag?: string
  /** The browser's own cache goes by a tag that says less than the whole answer. */
  readonly uncached?: boolean
  /** The statuses that are answers too, though without a body. A GET accepts that there is nothing. */
  readonly accept?: readonly number[]
}

export interface ServerAnswer {
  readonly status: number
  readonly etag?: string
  readonly response: Response
  /** What a successful answer says in JSON. */
  readonly body?: unknown
}

/** The server has answered that it could not, or would not. */
export class NotAnswered extends Error {
  override readonly name = 'NotAnswered'
  readonly status: number

  constructor(method: string, route: string, status: number, said: string) {
    super(`${method} ${route} was answered ${status}: ${said.slice(0, 200)}`)
    this.status = status
  }
}

const NOT_MODIFIED = 304

/** Fails with `NotAnswered`, or as the network does. */
export async function ask(
  server: AskedServer,
  method: 'DELETE' | 'GET' | 'PATCH' | 'POST' | 'PUT',
  route: string,
  question: Question = {},
): Promise<ServerAnswer> {
  const { accept = method === 'GET' ? [404] : [] } = question
  let response = await send(server, method, route, question)
  if (server.relearn && (await isOfAnotherGeneration(response)) && (await server.relearn())) {
    response = await send(server, method, route, question)
  }

  const { status, headers } = response
  const answer = given({ status, etag: headers.get('etag') ?? undefined, response })
  if (status === NOT_MODIFIED || accept.includes(status)) {
    void response.body?.cancel()
    return answer
  }
  if (!response.ok) throw new NotAnswered(method, route, status, await response.text().catch(() => ''))
  const isJson = headers.get('content-type')?.includes('json')
  return isJson ? { ...answer, body: await response.json() } : answer
}

function send(
  { origin, fetch = globalThis.fetch, spokenGeneration = () => GENERATION }: AskedServer,
  method: string,
  route: string,
  { json, bytes, etag, uncached }: Question,
): Promise<Response> {
  const body = json === undefined ? bytes : JSON.stringify(json)
  return fetch(origin + route, {
    method,
    credentials: 'include',
    headers: {
      [GENERATION_HEADER]: String(spokenGeneration()),
      ...(body !== undefined && {
        'content-type': json === undefined ? 'application/octet-stream' : 'application/json',
      }),
      ...(etag !== undefined && { 'if-none-match': etag }),
    },
    ...(body !== undefined && { body }),
    ...(uncached && { cache: 'no-store' }),
  })
}

/** A server refuses a request as it does a connection. Other answers stay unread. */
async function isOfAnotherGeneration(response: Response): Promise<boolean> {
  if (response.status !== 409) return false
  const { type, reason } = recordOf(
    await response
      .clone()
      .json()
      .catch(() => undefined),
  )
  return type === 'refused' && (reason === 'core' || reason === 'format')
}
