import { randomUUID } from 'node:crypto'
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'

import { AGENT_MODES, type AgentMode } from '#shared/agentTools/agentModes.ts'

import { authorised } from './bearerCheck.ts'
import { type Answering, failure, isJsonRpcRequest, respond, RPC } from './jsonRpc.ts'

const AGENT_HOST = '127.0.0.1'
const AGENT_ENDPOINT_PATH = '/mcp'
/** A picture of 2 MiB fits, written as text. */
export const MAX_BODY_BYTES = 3 * 1024 * 1024
const AGENT_MODE_PARAMETER = 'mode'
const KEEP_ALIVE_MS = 5000
/** How long answers may take to finish once the server is closed. */
const CLOSES_MS = 1000

interface Asked {
  readonly method: string
  readonly path: string
  readonly authorization?: string | undefined
  readonly contentType?: string | undefined
  readonly body: string
}

interface Decision {
  readonly status: number
  readonly headers?: Readonly<Record<string, string>>
  readonly body?: string
}

interface Serving extends Answering {
  /** Asked at every request. */
  readonly token: () => string
}

export interface Listening extends Omit<Serving, 'mode'> {
  /** 0 for any. When another program holds it, any other is taken. */
  readonly port: number
  /** Asked at every request. */
  readonly mode: () => AgentMode
}

export interface Listener {
  readonly port: number
  /** Lets answers that are decided finish, and ends when nobody is connected any more. */
  close(): Promise<void>
}

/** Opens the door for agents of this machine. */
export async function listen(listening: Listening): Promise<Listener> {
  const server = createServer((request, response) => {
    // Once the server is closed, a connection that waits for another request would hold it open.
    response.once('finish', () => {
      if (!server.listening) server.closeIdleConnections()
    })
    void answerExchange(request, response, listening)
  })
  server.keepAliveTimeout = KEEP_ALIVE_MS
  const bound = (port: number) =>
    new Promise<void>((resolve, reject) => {
      server.once('error', reject)
      server.listen(port, AGENT_HOST, () => {
        server.off('error', reject)
        resolve()
      })
    })
  await bound(listening.port).catch((cause: NodeJS.ErrnoException) => {
    if (cause.code !== 'EADDRINUSE') throw cause
    return bound(0)
  })

  return {
    port: (server.address() as AddressInfo).port,
    close: () =>
      new Promise((resolve) => {
        const cut = setTimeout(() => server.closeAllConnections(), CLOSES_MS)
        server.close(() => {
          clearTimeout(cut)
          resolve()
        })
        server.closeIdleConnections()
      }),
  }
}

async function answerExchange(
  request: IncomingMessage,
  response: ServerResponse,
  { mode, ...serving }: Listening,
): Promise<void> {
  try {
    const isKnown = authorised(request.headers.authorization, serving.token())
    const body = await bodyOf(request, isKnown)
    if (body === undefined) {
      response.writeHead(413, { connection: 'close' }).end()
      return
    }
    const { pathname, searchParams } = new URL(request.url ?? '/', `http://${AGENT_HOST}`)
    const asked = searchParams.get(AGENT_MODE_PARAMETER)
    const { method = 'GET', headers } = request
    const decision = await serve(
      {
        method,
        path: pathname,
        authorization: headers.authorization,
        contentType: headers['content-type'],
        body,
      },
      { ...serving, mode: AGENT_MODES.find((each) => each === asked) ?? mode() },
    )
    response.writeHead(decision.status, decision.headers).end(decision.body)
  } catch {
    if (!response.headersSent) response.writeHead(500)
    response.end()
  }
}

/**
 * Nothing when it is too large; what is left of it is then not read. What comes without the token is only measured: any
 * program on the machine, and any page in a browser, could fill the memory with it.
 */
async function bodyOf(request: IncomingMessage, isKept: boolean): Promise<string | undefined> {
  const chunks: Buffer[] = []
  let size = 0
  for await (const chunk of request.iterator({ destroyOnReturn: false })) {
    size += (chunk as Buffer).length
    if (size > MAX_BODY_BYTES) return undefined
    if (isKept) chunks.push(chunk as Buffer)
  }
  return Buffer.concat(chunks).toString()
}

async function serve(asked: Asked, serving: Serving): Promise<Decision> {
  if (asked.path !== AGENT_ENDPOINT_PATH) return { status: 404 }
  if (!authorised(asked.authorization, serving.token())) {
    return { status: 401, headers: { 'www-authenticate': 'Bearer' } }
  }
  if (asked.method === 'DELETE') {
    serving.relay.onClosed()
    return { status: 200 }
  }
  if (asked.method !== 'POST') return { status: 405, headers: { allow: 'POST, DELETE' } }
  if (!asked.contentType?.toLowerCase().startsWith('application/json')) return { status: 415 }
  return answered(asked.body, serving)
}

async function answered(body: string, answering: Answering): Promise<Decision> {
  let parsed: unknown
  try {
    parsed = JSON.parse(body)
  } catch {
    return jsonDecision(400, failure(RPC.parse, 'not JSON'))
  }
  const messages: readonly unknown[] = Array.isArray(parsed) ? parsed : [parsed]
  if (!messages.every(isJsonRpcRequest)) {
    return jsonDecision(400, failure(RPC.invalidRequest, 'not a JSON-RPC request'))
  }

  const answers: unknown[] = []
  for (const message of messages) {
    const answer = await respond(message, answering)
    if (answer) answers.push(answer)
  }
  if (answers.length === 0) return { status: 202 }
  const begins = messages.some(({ method }) => method === 'initialize')
  return jsonDecision(
    200,
    Array.isArray(parsed) ? answers : answers[0],
    begins ? { 'mcp-session-id': randomUUID() } : {},
  )
}

function jsonDecision(status: number, said: unknown, headers: Decision['headers'] = {}): Decision {
  return { status, headers: { 'content-type': 'application/json', ...headers }, body: JSON.stringify(said) }
}
