import { createHash, randomBytes } from 'node:crypto'
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Duplex } from 'node:stream'

import { originOf, policyToEngine } from './addresses.ts'
import type { Scheme } from './runtime.ts'

type Answer = (request: Request) => Response | Promise<Response>

/** A window shows an empty page of this host before it is told what to load. It holds nothing, so it needs no key. */
export const START = 'desktop-start.localhost'
export const KEY_COOKIE = 'engine'

const POLICY = 'content-security-policy'

/** Serves the pages on this machine, to nobody but the engine that holds the key. */
export class PageServer {
  /** New for each run. Other programs may ask this port, but they cannot know it. */
  readonly key = randomBytes(24).toString('hex')
  readonly #answers = new Map<Scheme, Answer>()
  readonly #server = createServer((request, response) => void this.#answer(request, response))
  readonly #log: (line: string) => void

  /** Only a page of the application gets a socket, and only the one whose secret stands in the address. */
  constructor(connect: (request: IncomingMessage, socket: Duplex) => void, log: (line: string) => void) {
    this.#log = log
    this.#server.on('upgrade', (request: IncomingMessage, socket: Duplex) => {
      const isPage = this.#schemeOf(request) === 'app' && request.headers.origin === originOf('app')
      if (isPage) connect(request, socket)
      else socket.destroy()
    })
  }

  get port(): number {
    return (this.#server.address() as AddressInfo).port
  }

  listen(): Promise<void> {
    return new Promise((listening, failed) => {
      this.#server.once('error', failed)
      this.#server.listen(0, '127.0.0.1', listening)
    })
  }

  close(): void {
    this.#server.close()
    this.#server.closeAllConnections()
  }

  serve(scheme: Scheme, answer: Answer): void {
    this.#answers.set(scheme, answer)
  }

  /** The scheme that is asked for, or nothing when somebody else than our engine asks. */
  #schemeOf({ headers }: IncomingMessage): Scheme | undefined {
    const scheme = (['app', 'drawing'] as const).find((each) => originOf(each) === `http://${headers.host}`)
    const cookies = headers.cookie?.split('; ') ?? []
    return cookies.includes(`${KEY_COOKIE}=${this.key}`) ? scheme : undefined
  }

  async #answer(request: IncomingMessage, response: ServerResponse) {
    try {
      if (request.headers.host === START) return startPage(request, response)
      const scheme = this.#schemeOf(request)
      const answer = scheme && this.#answers.get(scheme)
      if (!answer) return void response.writeHead(403).end('forbidden')
      if (request.method !== 'GET' && request.method !== 'HEAD') return void response.writeHead(405).end()

      const { cookie: _, ...headers } = request.headers
      const asked = new Request(`${scheme}://local${request.url}`, {
        method: request.method,
        headers: Object.entries(headers).map(([name, value]) => [name, String(value)]),
      })
      await reply(await answer(asked), request, response)
    } catch (error) {
      this.#log(`${request.url} could not be served: ${String(error)}`)
      if (!response.headersSent) response.writeHead(500)
      response.end()
    }
  }
}

/** With the tag the engine keeps a page's compiled scripts, and asks each time whether they still hold. */
async function reply(answer: Response, request: IncomingMessage, response: ServerResponse) {
  const body = Buffer.from(await answer.arrayBuffer())
  const headers = Object.fromEntries(answer.headers)
  const policy = headers[POLICY]
  if (policy !== undefined) headers[POLICY] = policyToEngine(policy)
  if (answer.status !== 200) return void response.writeHead(answer.status, headers).end(body)

  // A new policy must reach the page too, though its file stayed the same.
  const tag = `"${createHash('sha1')
    .update(headers[POLICY] ?? '')
    .update(body)
    .digest('base64url')}"`
  Object.assign(headers, { etag: tag, 'cache-control': 'no-cache' })
  if (request.headers['if-none-match'] === tag) return void response.writeHead(304, headers).end()
  response.writeHead(200, { ...headers, 'content-length': body.length }).end(body)
}

function startPage({ url = '/' }: IncomingMessage, response: ServerResponse) {
  const asked = new URL(url, `http://${START}`).searchParams
  const ground = /^#[0-9a-f]{6}$/i.exec(asked.get('ground') ?? '')?.[0] ?? '#ffffff'
  const title = (asked.get('title') ?? '').replace(/[<&]/g, (letter) => `&#${letter.charCodeAt(0)};`)
  response
    .writeHead(200, {
      'content-type': 'text/html; charset=utf-8',
      'content-security-policy': "default-src 'none'; style-src 'unsafe-inline'",
    })
    .end(`<!doctype html><title>${title}</title><style>html{background:${ground}}</style>`)
}
