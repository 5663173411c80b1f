import { randomUUID } from 'node:crypto'
import type { IncomingHttpHeaders } from 'node:http'

import type { HostedPerson } from '#shared/protocol/frames.ts'
import { SESSION_COOKIE, SESSION_HEADER } from '#shared/protocol/routes.ts'

/** Who is signed in, by the secret that their browser or their desktop sends along. */
export interface Sessions {
  readonly people: readonly HostedPerson[]
  /** Answers the secret; nothing for a name that nobody has. */
  signIn(name: string): string | undefined
  signOut(headers: IncomingHttpHeaders): void
  personIn(headers: IncomingHttpHeaders): HostedPerson | undefined
}

export function sessionsOf(people: readonly HostedPerson[]): Sessions {
  const signedIn = new Map<string, HostedPerson>()
  return {
    people,
    signIn(name) {
      const person = people.find((each) => each.name === name)
      if (!person) return undefined
      const secret = randomUUID()
      signedIn.set(secret, person)
      return secret
    },
    signOut: (headers) => void signedIn.delete(secretIn(headers) ?? ''),
    personIn: (headers) => signedIn.get(secretIn(headers) ?? ''),
  }
}

function secretIn(headers: IncomingHttpHeaders): string | undefined {
  const sent = headers[SESSION_HEADER]
  if (typeof sent === 'string') return sent
  // A browser adds the cookie to what any site asks of this server; only its own pages may act by it.
  return isFromHere(headers) ? cookieIn(headers.cookie) : undefined
}

const isFromHere = ({ origin, host }: IncomingHttpHeaders) =>
  origin === undefined || (URL.canParse(origin) && new URL(origin).host === host)

const cookieIn = (cookies = '') =>
  cookies
    .split(';')
    .map((cookie) => cookie.trim().split('='))
    .find(([name]) => name === SESSION_COOKIE)?.[1]
