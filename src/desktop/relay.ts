import { type IncomingMessage, request as askPlain } from 'node:http'
import { request as askSecure } from 'node:https'
import type { Duplex } from 'node:stream'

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
  const { cookie: _, host: __, ...headers } = request.headers
  const ask = url.protocol === 'https:' ? askSecure : askPlain
  const asked = ask(url, { headers: { ...headers, ...offer.headers } })
  const answer = ({ statusCode, statusMessage, rawHeaders }: IncomingMessage) => {
    const lines = rawHeaders.map((text, at) => (at % 2 === 0 ? `${text}: ` : `${text}\r\n`))
    page.write(`HTTP/1.1 ${statusCode} ${statusMessage}\r\n${lines.join('')}\r\n`)
  }
  asked.on('upgrade', (response, server, first) => {
    answer(response)
    page.write(first)
    server.pipe(page).pipe(server)
    server.on('error', () => page.destroy())
    page.on('close', () => server.destroy())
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

function webAddress(address: string): URL {
  return new URL(address.replace(/^ws/i, 'http'))
}
