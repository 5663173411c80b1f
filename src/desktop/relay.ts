import { type IncomingHttpHeaders, type IncomingMessage, request as askPlain } from 'node:http'
import { request as askSecure } from 'node:https'
import type { Duplex } from 'node:stream'

import { namesProxy } from './proxy.ts'

export interface HeaderOffer {
  readonly origin: string
  readonly headers: Readonly<Record<string, string>>
}

/** Whether a page may speak to this address in the name of the offer; a socket's address counts as its web one. */
export function isOffered(address: string, offer: HeaderOffer | undefined): offer is HeaderOffer {
  return offer !== undefined && URL.canParse(address) && webAddress(address).origin === offer.origin
}

/**
 * Opens a page's socket to another server, with the headers of the offer: the engine adds none to a handshake without
 * asking the server first whether it takes them. From then on both ends speak as if they were connected.
 */
export function relaySocket(
  request: IncomingMessage,
  page: Duplex,
  address: string,
  offer: HeaderOffer,
): void {
  const url = webAddress(address)
  const { cookie: _, host: __, ...own } = request.headers
  const headers = { ...own, ...offer.headers }
  if (namesProxy()) void relayThroughProxy(page, url, headers)
  else relayDirectly(page, url, headers)
}

function relayDirectly(page: Duplex, url: URL, headers: IncomingHttpHeaders): void {
  const ask = url.protocol === 'https:' ? askSecure : askPlain
  const asked = ask(url, { headers })
  const answer = ({ statusCode, statusMessage, rawHeaders }: IncomingMessage) => {
    const lines = rawHeaders.map((text, at) => (at % 2 === 0 ? `${text}: ` : `${text}\r\n`))
    page.write(`HTTP/1.1 ${statusCode} ${statusMessage}\r\n${lines.join('')}\r\n`)
  }
  asked.on('upgrade', (response, server, first) => {
    answer(response)
    page.write(first)
    join(page, server)
  })
  asked.on('response', (response) => {
    answer(response)
    page.end()
    response.destroy()
  })
  asked.on('error', () => page.destroy())
  page.on('error', () => asked.destroy())
  asked.end()
}

/** Only `undici` finds the way there. It writes the headers left out here itself, and fails where they are given. */
async function relayThroughProxy(
  page: Duplex,
  url: URL,
  { connection: _, upgrade: __, ...headers }: IncomingHttpHeaders,
): Promise<void> {
  const left = new AbortController()
  page.on('error', () => left.abort())
  try {
    const { upgrade } = await import('undici')
    const answer = await upgrade(url, { protocol: 'websocket', headers, signal: left.signal })
    const lines = Object.entries(answer.headers).map(([name, value]) => `${name}: ${String(value)}\r\n`)
    page.write(`HTTP/1.1 101 Switching Protocols\r\n${lines.join('')}\r\n`)
    join(page, answer.socket)
  } catch {
    page.destroy()
  }
}

function join(page: Duplex, server: Duplex) {
  server.pipe(page).pipe(server)
  server.on('error', () => page.destroy())
  // What the page still says goes nowhere: unread, it would hold its end open for good.
  server.on('close', () => page.resume())
  page.on('close', () => server.destroy())
}

function webAddress(address: string): URL {
  return new URL(address.replace(/^ws/i, 'http'))
}
