import { Window } from 'happy-dom'
import { onTestFinished } from 'vitest'

import { type Environment, type EnvironmentOptions, openEnvironment } from '#environment/environment.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import { SESSION_COOKIE, SESSION_HEADER } from '#shared/protocol/routes.ts'

import { addDuty } from './storeContract.ts'

/** A hosted server for as long as one test runs. */
export async function hostedServer(options?: EnvironmentOptions): Promise<Environment> {
  const environment = await openEnvironment(options)
  onTestFinished(() => environment.stop())
  return environment
}

/** A server with one scope, in which one duty stands since its first step. */
export async function salesServer(options?: EnvironmentOptions) {
  const environment = await hostedServer(options)
  const { scopes } = environment.repositoriesFor('Ada')
  await ensureScope(scopes, 'sales', { name: 'Sales' })
  await changeScope(scopes, 'sales', () => [addDuty('sell')])
  const duties = async () => (await readScope(scopes, 'sales'))?.model.responsibilities
  return { environment, duties }
}

/** What a page reaches a server by. */
export interface ServerAccess {
  readonly fetch: typeof fetch
  readonly WebSocket: typeof WebSocket
}

/** The access of a page while this person is signed in. */
export function signedInPage({ origin, signIn }: Environment, name: string): ServerAccess {
  const session = signIn(name)
  return {
    fetch: (input, init) => {
      const request = new Request(input, init)
      request.headers.set(SESSION_HEADER, session)
      return fetch(request)
    },
    WebSocket: socketsOf(origin, `${SESSION_COOKIE}=${session}`),
  }
}

export const signedOutPage = ({ origin }: Environment): ServerAccess => ({
  fetch,
  WebSocket: socketsOf(origin),
})

function socketsOf(origin: string, cookie = ''): typeof WebSocket {
  const window = new Window({ url: origin })
  window.document.cookie = cookie
  return window.WebSocket as unknown as typeof WebSocket
}
