import { desktopHosted } from '#renderer/host/desktopHosted.ts'
import { accountOf, isOtherThan } from '#shared/protocol/accountOf.ts'
import type { WelcomeFrame } from '#shared/protocol/frames.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { ShellError } from '#shared/words/shellError.ts'

import type { HttpCommandChannel } from '../channel/httpCommandChannel.ts'
import type { Report } from '../connect/connectAsking.ts'
import { shakeHands } from '../connect/shakeHands.ts'
import type { HostedNotices } from '../notices/hostedNotices.ts'
import { type RightsNow, rightsNow } from '../signIn/rightsNow.ts'
import { type SignedIn, signedIn } from '../signIn/signedIn.ts'
import { forgetOpenedAgain, mayOpenAgain, opensAgain } from './mayOpenAgain.ts'

export interface OpenedAs {
  /** Whose changes go out from this opening, and nobody else's. */
  readonly account: string
  readonly rights: RightsNow
  readonly who: SignedIn
  /** The newest greeting. */
  welcome(): WelcomeFrame
  /** Hears where the server no longer takes their session. */
  readonly asked: typeof fetch
  /** Writes nothing under the name of somebody else. */
  readonly askedAsThem: typeof fetch
  askRights(): Promise<void>
  heardWelcome(next: WelcomeFrame): void
}

export interface OpenedAsSettings {
  readonly origin: string
  readonly report: Report
  readonly notices: HostedNotices
  words(): Translate
  channel(): Pick<HttpCommandChannel, 'park' | 'resume'>
  /** Forgets what they have read. */
  forget(): void
  /** Loads the page again without losing anything. Answers false where the page stays. */
  reload(before: () => void): Promise<boolean>
}

/** The person as whom a server was opened. All that is open was read, and is sent, as them: for another it is opened again. */
export function openedAs(first: WelcomeFrame, settings: OpenedAsSettings): OpenedAs {
  const { origin, report, notices, words, channel, forget, reload } = settings
  const host = desktopHosted()
  const account = accountOf(first.you)
  const isSomebodyElse = isOtherThan(first.you)
  const rights = rightsNow(first.you)
  const onSignedOut = () => {
    forgetOpenedAgain()
    forget()
  }
  const who = signedIn({ origin, host, page: window, report, onSignedOut })
  let welcome = first
  let reloading: Promise<unknown> | undefined

  who.onChange(() => {
    if (!person()) channel().park()
    else if (isSomebodyElse(person())) openAgain()
    else channel().resume()
  })

  function person() {
    const standing = who.standing()
    return standing.asked ? standing.who : undefined
  }

  const asked: typeof fetch = async (input, init) => {
    const answer = await fetch(input, init)
    if (answer.status === 401) who.refused()
    return answer
  }

  function openAgain() {
    channel().park()
    if (reloading) return
    if (!mayOpenAgain()) return notices.refused(words()('hosted.refused.twoAccounts'))
    report({ level: 'info', message: 'somebody signed in; opening this environment again' })
    const before = () => {
      opensAgain()
      forget()
    }
    reloading = reload(before).finally(() => (reloading = undefined))
  }

  return {
    account,
    rights,
    who,
    welcome: () => welcome,
    asked,
    async askedAsThem(input, init) {
      if (init?.method !== undefined && init.method !== 'GET') {
        // Sent along is whoever is signed in by now: in a browser in whichever tab, on the desktop in this window.
        if (!host || !person()) await who.ask()
        if (isSomebodyElse(person())) throw new ShellError('hosted.signedInAnew')
      }
      return asked(input, init)
    },
    async askRights() {
      const answer = await shakeHands(origin, asked)
      if ('welcome' in answer && accountOf(answer.welcome.you) === account) rights.heard(answer.welcome.you)
    },
    heardWelcome(next) {
      const now = accountOf(next.you)
      if (now === account) {
        welcome = next
        rights.heard(next.you)
        return notices.refused()
      }
      channel().park()
      return now === '' ? who.refused() : openAgain()
    },
  }
}
