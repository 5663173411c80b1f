import type { AppWindow, Runtime } from '#desktop/runtime.ts'

import { isWebAddress, PARTITION, SESSION_COOKIE } from './hostedOrigin.ts'

export interface HostedWindows {
  readonly runtime: Pick<Runtime, 'open' | 'partition'>
  readonly ground: () => string
}

/** Lets the person sign in to a server. Answers the session, or nothing when they close the window first. */
export async function signInAt(
  { runtime, ground }: HostedWindows,
  origin: string,
  isFresh: boolean,
): Promise<string | undefined> {
  const partition = runtime.partition(PARTITION)
  // Otherwise the identity provider would sign the same person in again, without a question.
  if (isFresh) await partition.clearExcept(SESSION_COOKIE).catch(() => {})

  const completion = `${origin}/auth/desktop-complete`
  let hasArrived = false
  const window = await runtime.open({
    width: 520,
    height: 720,
    ground: ground(),
    menuOnAlt: true,
    partition: PARTITION,
    mayNavigate(address) {
      hasArrived ||= address.startsWith(completion)
      return isWebAddress(address)
    },
  })
  staysForNoPage(window)
  const ended = ending(window, () => hasArrived)
  const query = new URLSearchParams({ returnTo: completion, ...(isFresh && { prompt: 'select_account' }) })
  // A server that cannot be reached leaves the window to the person.
  window.load(`${origin}/auth/login?${query.toString()}`).catch(() => {})
  if ((await ended) === 'closed') return undefined

  const session = await partition.cookie(origin, SESSION_COOKIE).catch(() => undefined)
  // From now on it is kept by the system's own store alone.
  await partition.removeCookie(origin, SESSION_COOKIE).catch(() => {})
  window.destroy()
  return session === '' ? undefined : session
}

/** Nobody could tell the person why a server's page keeps them in its window. */
export function staysForNoPage(window: AppWindow): void {
  window.on('objection', (objection) => objection.override())
}

const ending = (window: AppWindow, hasArrived: () => boolean) =>
  new Promise<'arrived' | 'closed'>((settle) => {
    window.on('page', () => {
      if (hasArrived()) settle('arrived')
    })
    window.on('closed', () => settle('closed'))
  })
