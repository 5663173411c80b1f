import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'

import { upgrade } from 'undici'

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
  // The last two belong to the page's own connection.
  const { cookie: _, host: __, connection: ___, upgrade: ____, ...headers } = request.headers
  const left = new AbortController()
  page.on('error', () => left.abort())
  const asked = upgrade(webAddress(address), {
    protocol: 'websocket',
    headers: { ...headers, ...offer.headers },
    signal: left.signal,
  })
  asked.then(
    ({ headers: answered, socket: server }) => {
      const lines = Object.entries(answered).map(([name, value]) => `${name}: ${String(value)}\r\n`)
      page.write(`HTTP/1.1 101 Switching Protocols\r\n${lines.join('')}\r\n`)
      server.pipe(page).pipe(server)
      server.on('error', () => page.destroy())
      page.on('close', () => server.destroy())
    },
    () => page.destroy(),
  )
}

function webAddress(address: string): URL {
  return new URL(address.replace(/^ws/i, 'http'))
}
