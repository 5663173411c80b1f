import { Window } from 'happy-dom'
import { onTestFinished } from 'vitest'

import { type Environment, type EnvironmentOptions, openEnvironment } from '#environment/environment.ts'
import { SESSION_COOKIE, SESSION_HEADER } from '#shared/protocol/routes.ts'

/** A hosted server for as long as one test runs. */
export async function hostedServer(options?: EnvironmentOptions): Promise<Environment> {
  const environment = await openEnvironment(options)
  onTestFinished(() => environment.stop())
  return environment
}

export interface SignedInPage {
  readonly fetch: typeof fetch
  readonly WebSocket: typeof WebSocket
}

/** What a page reaches the server by while this person is signed in. */
export function signedInPage({ origin, signIn }: Environment, name: string): SignedInPage {
  const session = signIn(name)
  const window = new Window({ url: origin })
  window.document.cookie = `${SESSION_COOKIE}=${session}`
  return {
    fetch: (input, init) => {
      const request = new Request(input, init)
      request.headers.set(SESSION_HEADER, session)
      return fetch(request)
    },
    WebSocket: window.WebSocket as unknown as typeof WebSocket,
  }
}
