import type { DesktopHosted } from '#renderer/host/desktopHosted.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import { given } from '#shared/given.ts'
import type { WelcomeFrame } from '#shared/protocol/frames.ts'
import { isWelcome } from '#shared/protocol/isWelcome.ts'
import { textIn } from '#shared/protocol/readFields.ts'
import { ROUTES } from '#shared/protocol/routes.ts'
import { welcomeFrame } from '#shared/protocol/serverFrame.ts'
import { ShellError } from '#shared/words/shellError.ts'

export type Handshake = { readonly welcome: WelcomeFrame } | HandshakeRefusal

export interface HandshakeRefusal {
  readonly refused: string
  /** The server's own words. */
  readonly sentence?: string
  /** What was answered by something that is no such server. */
  readonly status?: number
}

/** Asks an address whether it is a hosted server, and whom it knows this person as. */
export async function shakeHands(origin: string, ask: typeof fetch = fetch): Promise<Handshake> {
  let answer: Response
  try {
    answer = await ask(`${origin}${ROUTES.hello}`, { credentials: 'include' })
  } catch {
    return { refused: 'unreachable' }
  }
  const body: unknown = await answer.json().catch(() => undefined)
  if (answer.ok) {
    return isWelcome(body)
      ? { welcome: welcomeFrame(body) }
      : { refused: 'notAnEnvironment', status: answer.status }
  }
  const { reason, sentence } = recordOf(body)
  return given({
    refused: textIn(reason) ?? 'unreachable',
    sentence: reason === undefined ? undefined : textIn(sentence),
  })
}

/** The start has a screen of its own for this, which tries again. */
export const noAnswerFrom = (origin: string, cause?: unknown): ShellError =>
  new ShellError('kit.state.noAnswer', { where: new URL(origin).host, server: origin }, { cause })

/** The same by the host, which sends the session along that it keeps for the server. */
export async function shakeHandsByHost(
  { hello }: Pick<DesktopHosted, 'hello'>,
  origin: string,
): Promise<Handshake> {
  try {
    const answer = await hello({ origin })
    if ('refused' in answer) return answer
    return isWelcome(answer.welcome)
      ? { welcome: welcomeFrame(answer.welcome) }
      : { refused: 'notAnEnvironment' }
  } catch {
    return { refused: 'unreachable' }
  }
}
