import { fromEngine } from './addresses.ts'
import type { Session } from './pipe.ts'
import type { EngineEvents } from './protocol.ts'
import { type HeaderOffer, isOffered } from './relay.ts'

export interface RequestsHost {
  readonly mayNavigate: (address: string) => boolean
  /** The page was kept from going there. */
  readonly refused: (address: string) => void
  readonly offer: () => HeaderOffer | undefined
}

/** Where a page may go, and what is added to its requests to the server of an offer. */
export class PageRequests {
  readonly #host: RequestsHost
  #session: Session | undefined
  /** The page may reach only what the policy names that it was loaded with, so a later offer waits for the next. */
  #reachable: string | undefined

  constructor(host: RequestsHost) {
    this.#host = host
  }

  get offer(): HeaderOffer | undefined {
    const offer = this.#host.offer()
    return offer?.origin === this.#reachable ? offer : undefined
  }

  follow(session: Session): void {
    this.#session = session
    session.on('Fetch.requestPaused', (paused) => this.#judge(paused, session))
    this.choose()
  }

  /** Only what has to be judged passes through here, since each request costs a way to the host and back. */
  choose(): void {
    const { offer } = this
    const documents = { urlPattern: '*', resourceType: 'Document' }
    const patterns = offer ? [documents, { urlPattern: `${offer.origin}/*` }] : [documents]
    this.#session?.tell('Fetch.enable', { patterns })
  }

  #judge(paused: EngineEvents['Fetch.requestPaused'][0], session: Session) {
    const { requestId, frameId, request, resourceType } = paused
    const address = fromEngine(request.url)
    if (resourceType !== 'Document') {
      const { offer } = this
      const headers = { ...request.headers, ...(isOffered(address, offer) && offer.headers) }
      const named = Object.entries(headers).map(([name, value]) => ({ name, value }))
      session.tell('Fetch.continueRequest', { requestId, headers: named })
      return
    }
    const isPage = frameId === session.target?.targetId
    if (isPage && !this.#host.mayNavigate(address)) {
      session.tell('Fetch.failRequest', { requestId, errorReason: 'Aborted' })
      this.#host.refused(address)
      return
    }
    if (isPage) {
      this.#reachable = this.#host.offer()?.origin
      this.choose()
    }
    session.tell('Fetch.continueRequest', { requestId })
  }
}
