import type { Runtime } from '#desktop/runtime.ts'
import type { Secrets } from '#desktop/secrets.ts'

import { inTurn } from '../files/inTurn.ts'
import { PARTITION, SESSION_COOKIE, SESSION_HEADER } from './hostedOrigin.ts'

/** A server may still be refusing a request that a page sent before the person signed in again. */
const LATE_ANSWERS_MS = 10_000

export interface IdentityHost {
  readonly runtime: Pick<Runtime, 'offerHeaders' | 'partition'>
  readonly secrets: Secrets
  readonly now: () => number
}

/** Who the person is to each server. Pages never see a session: the host sends it along with their requests. */
export class HostedIdentity {
  readonly #host: IdentityHost
  /** When the session that pages now send to an origin was first sent. */
  readonly #offeredAt = new Map<string, number>()
  #connected: string | undefined

  constructor(host: IdentityHost) {
    this.#host = host
  }

  /** The one server that pages may reach. */
  get connected(): string | undefined {
    return this.#connected
  }

  /** Ends when pages send the session that is kept for the server. */
  connectTo(origin: string): Promise<void> {
    this.#connected = origin
    this.#offer(origin, undefined)
    return inTurn(secretName(origin), async () => this.#offer(origin, await this.sessionAt(origin)))
  }

  sessionAt(origin: string): Promise<string | undefined> {
    return this.#host.secrets.read(secretName(origin))
  }

  signedIn(origin: string, session: string): Promise<void> {
    return inTurn(secretName(origin), async () => {
      await this.#host.secrets.write(secretName(origin), session)
      this.#offeredAt.set(origin, this.#host.now())
      this.#offer(origin, session)
    })
  }

  signOut(origin: string): Promise<void> {
    return inTurn(secretName(origin), () => this.#forget(origin))
  }

  /** The server turned down a session: one that has come since is not meant. */
  refused(origin: string): Promise<void> {
    return inTurn(secretName(origin), async () => {
      const since = this.#offeredAt.get(origin)
      if (since !== undefined && this.#host.now() - since >= LATE_ANSWERS_MS) await this.#forget(origin)
    })
  }

  async #forget(origin: string) {
    this.#offeredAt.delete(origin)
    this.#offer(origin, undefined)
    await this.#host.secrets.remove(secretName(origin))
    await this.#host.runtime
      .partition(PARTITION)
      .removeCookie(origin, SESSION_COOKIE)
      .catch(() => {})
  }

  #offer(origin: string, session: string | undefined) {
    if (origin !== this.#connected) return
    const headers = session === undefined ? {} : { [SESSION_HEADER]: session }
    this.#host.runtime.offerHeaders({ origin, headers })
    if (session !== undefined && !this.#offeredAt.has(origin)) this.#offeredAt.set(origin, 0)
  }
}

const secretName = (origin: string) => `hosted:${origin}:session`
