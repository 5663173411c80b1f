import type { Greeting } from '#bridge/channels/hosted.ts'
import { recordIn, recordOf } from '#shared/files/jsonRecord.ts'
import { isWelcome } from '#shared/protocol/isWelcome.ts'

import { bytesWithin } from '../files/bytesWithin.ts'
import { SESSION_HEADER } from './hostedOrigin.ts'

const ANSWERS_MS = 20_000
/** It names every scope. */
const MOST_BYTES = 16 * 1024 * 1024
/** Names a person without any proof, so that only servers under development listen to it. */
const DEVELOPMENT_USER = 'x-tolmar-dev-user'

/** Asks an address whether it is a hosted server, and whom it knows this machine's person as. */
export async function greet(
  origin: string,
  headers: Readonly<Record<string, string>>,
  session: string | undefined,
): Promise<Greeting> {
  let answer: Response
  try {
    answer = await fetch(`${origin}/api/hello`, {
      headers: { ...headers, ...(session !== undefined && { [SESSION_HEADER]: session }) },
      // The session is for this origin and no other.
      redirect: 'manual',
      signal: AbortSignal.timeout(ANSWERS_MS),
    })
  } catch {
    return { refused: 'unreachable' }
  }
  const { ok, status } = answer
  if (status === 401) return { refused: 'auth' }

  const said = await bytesWithin(answer, MOST_BYTES).catch(() => undefined)
  const body = recordIn(said?.toString())
  const { reason, sentence } = recordOf(body)
  if (ok && isWelcome(body)) return { welcome: body }
  if (!ok && typeof reason === 'string' && typeof sentence === 'string') return { refused: reason, sentence }
  return { refused: 'notAnEnvironment', status }
}

/** Of the headers that a page would send along, those that it may. */
export function offeredHeaders(headers: unknown, development: boolean): Readonly<Record<string, string>> {
  const user = recordOf(headers)[DEVELOPMENT_USER]
  return development && typeof user === 'string' && user !== '' ? { [DEVELOPMENT_USER]: user } : {}
}
