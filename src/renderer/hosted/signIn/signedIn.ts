import type { DesktopHosted } from '#renderer/host/desktopHosted.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import { listeners } from '#shared/listeners.ts'
import type { HostedPerson } from '#shared/protocol/frames.ts'
import { AUTH_ROUTES, signInRoute } from '#shared/protocol/routes.ts'
import { personIn } from '#shared/protocol/serverFrame.ts'

import type { Report } from '../connect/connectAsking.ts'
import { keepFragment } from '../notices/keepFragment.ts'

/** Who is signed in to a server; nobody is known until it was asked. */
export type Standing = { readonly asked: false } | { readonly asked: true; readonly who?: HostedPerson }

export interface SignedIn {
  standing(): Standing
  /** It never fails. */
  ask(): Promise<void>
  onChange(listener: () => void): () => void
  /** In a tab this page goes for it, unless it is to stay. */
  signIn(how?: { readonly stays?: boolean }): Promise<void>
  /** False where the server did not hear of it, and the browser would still be signed in. */
  signOut(): Promise<boolean>
  /** The server no longer takes the session that this page comes with. */
  refused(): void
}

export interface SignInSettings {
  readonly origin: string
  /** Absent in a browser tab. */
  readonly host?: Pick<DesktopHosted, 'signIn' | 'signOut'> | undefined
  readonly page: Pick<Window, 'history' | 'location' | 'open' | 'sessionStorage'>
  readonly fetch?: typeof fetch
  readonly report: Report
  /** Forgets what this person has read. */
  onSignedOut(): void
}

const ASKED_EVERY_MS = 1000

/** The session itself lies with the host or the browser; no page ever sees it. */
export function signedIn(settings: SignInSettings): SignedIn {
  const { origin, host, page, fetch = globalThis.fetch, report, onSignedOut } = settings
  const changed = listeners()
  const arrivedAt = page.location.hash
  let standing: Standing = { asked: false }
  let wasSomebody = false

  function stand(who: HostedPerson | undefined) {
    const next: Standing = { asked: true, ...(who && { who }) }
    if (same(next, standing)) return
    standing = next
    wasSomebody ||= who !== undefined
    changed.tell()
  }

  async function ask() {
    try {
      const answer = await fetch(origin + AUTH_ROUTES.me, {
        credentials: 'include',
        headers: { accept: 'application/json' },
      })
      if (answer.status === 401) return stand(undefined)
      if (answer.ok) return stand(personIn(await answer.json()))
      return report({ level: 'warn', message: `this environment would not say who we are: ${answer.status}` })
    } catch (cause) {
      return report({ level: 'warn', message: 'this environment could not be asked who we are', cause })
    }
  }

  /** Answers whether the server has ended the session, or knew of none. */
  async function leaveServer(): Promise<boolean> {
    try {
      const { ok, status } = await fetch(origin + AUTH_ROUTES.logout, {
        method: 'POST',
        credentials: 'include',
      })
      if (ok || status === 401) return true
      report({ level: 'warn', message: `this environment did not end the session: ${status}` })
    } catch (cause) {
      report({ level: 'warn', message: 'this environment was not told about the sign-out', cause })
    }
    return false
  }

  const here = () => page.location.pathname + page.location.search || '/'

  /** Answers false where the browser opens no other tab. */
  function signInBeside(): boolean {
    const beside = page.open('', '_blank')
    if (!beside) return false
    // Whoever asks for the password there must not lead this page elsewhere.
    beside.opener = null
    beside.location.href = origin + signInRoute(here())
    const look = async () => {
      const wasClosed = beside.closed
      await ask()
      if (standing.asked && standing.who) beside.close()
      else if (!wasClosed) lookSoon()
    }
    const lookSoon = () => void setTimeout(() => void look(), ASKED_EVERY_MS)
    lookSoon()
    return true
  }
  return {
    standing: () => standing,
    ask,
    onChange: changed.add,

    async signIn({ stays = false } = {}) {
      if (!host) {
        if (stays && signInBeside()) return
        keepFragment(page, wasSomebody ? page.location.hash : arrivedAt)
        page.location.href = origin + signInRoute(here())
        return
      }
      const isSignedIn = await host.signIn(origin).catch((cause: unknown) => {
        report({ level: 'warn', message: 'the sign-in window could not be opened', cause })
        return false
      })
      if (isSignedIn) await ask()
    },

    async signOut() {
      if (!host) {
        if (!(await leaveServer())) return false
        onSignedOut()
        stand(undefined)
        page.location.href = origin + here()
        return true
      }
      onSignedOut()
      await leaveServer()
      await host.signOut(origin).catch((cause: unknown) => {
        report({ level: 'warn', message: 'the host could not forget the session', cause })
      })
      stand(undefined)
      // Only a page that begins anew holds nothing of what this person has read.
      page.location.href = here()
      return true
    },

    refused() {
      if (standing.asked && !standing.who) return
      report({ level: 'info', message: 'this environment refused the session this window holds' })
      void host?.signOut(origin, { refused: true }).catch(() => {})
      stand(undefined)
    },
  }
}
