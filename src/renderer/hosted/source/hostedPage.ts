import { desktopHosted } from '#renderer/host/desktopHosted.ts'
import { draftHeld } from '#renderer/kit/drafts/heldDrafts.ts'
import { modalUp } from '#renderer/kit/keys/modalUp.ts'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import type { WriteRefusalStore } from '#renderer/model/refusedWrites/refusedWrites.ts'
import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'
import type { Diagnostics } from '#renderer/shell/sources/shell.ts'
import type { SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'
import { type Listeners, listeners } from '#shared/listeners.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { detectBrowserLanguage } from '#shared/words/languages.ts'
import { translator } from '#shared/words/translate.ts'

import { type ConnectAsking, connectAsking, type Report } from '../connect/connectAsking.ts'
import { forgetServer, rememberServer } from '../connect/knownServers.ts'
import { type FeedbackDesk, feedbackDesk } from '../feedback/feedbackDesk.ts'
import type { ReportProblem } from '../feedback/ReportButton.tsx'
import { personEntries } from '../signIn/personEntries.ts'
import { type CurrentSource, currentSource } from './currentSource.ts'
import type { HostedInside } from './hostedInside.ts'
import { HOSTED_REPORTS } from './hostedReports.ts'
import { mayLeave, reloadPage } from './reloadPage.ts'

/** Kept in stored places, so it never changes. */
export const HOSTED_KIND = 'hosted'
/** The name of a page, which addresses hold. */
export const LEARN_PAGE = 'learn'

interface Drawn extends Pick<SourceScreenProps, 'flush' | 'notify' | 'screen'> {
  readonly refusals: Pick<WriteRefusalStore, 'list' | 'underway'>
}

/** What a page's parts of shared work have in common, whichever server is open. */
export interface HostedPage {
  readonly current: CurrentSource
  readonly asking: ConnectAsking
  readonly desk: FeedbackDesk
  readonly isDesktop: boolean
  readonly report: Report
  /** How a person reports what went wrong; nothing where nobody takes it. */
  reporting(): ReportProblem | undefined
  /** Told whenever anything moved that the frame draws. */
  readonly moved: Listeners
  /** Of the language that the app speaks now. */
  words(): Translate
  /** What only the screen can do, from its first drawing on. */
  drawn(): Drawn | undefined
  drawnAs(drawn: Drawn): void
  openScope: ScopeSession | undefined
  speaks(s: Translate): void
  reportsTo(diagnostics: Diagnostics): void
  reload(before: () => void): Promise<boolean>
  /** Whether the only copy of something would go with this page. */
  holdsOnly(): boolean
  signIn(): void
  /** Shows one of the server's own pages: in the app, or beside it in the browser. */
  showServerPage(path: string): void
  /** Where the server's own pages lead back to; nothing in the app, which keeps its window. */
  returnTo(): string | undefined
  /** Absent where another server is another tab. */
  readonly switchServer: (() => void) | undefined
  /** What the person who is signed in to the open server can do about that. */
  personEntries(): readonly MenuEntry[]
}

export function hostedPage(): HostedPage {
  const host = desktopHosted()
  const moved = listeners()
  const current = currentSource({ kind: HOSTED_KIND, forget: () => forgetServer(host) })
  current.onChange(moved.tell)
  let diagnostics: Diagnostics | undefined
  let drawn: Drawn | undefined
  let words = translator(detectBrowserLanguage(navigator.languages ?? navigator.language))
  const report: Report = (said) => diagnostics?.report({ ...said, where: HOSTED_REPORTS })
  const asking = connectAsking(report)
  const desk = feedbackDesk()

  async function switchServer() {
    const opening = await asking.request()
    if (opening) await page.reload(() => rememberServer(opening.server))
  }

  async function signOut({ signedIn, session, connected }: HostedInside) {
    if (drawn && !(await mayLeave(drawn))) return
    // Nobody else can send it.
    if (page.openScope) await session.settledAt(page.openScope.scope, connected)
    if ((await signedIn?.signOut()) === false) page.drawn()?.notify(words('hosted.signOutFailed'), 'warning')
  }

  async function openPage(url: string) {
    const isOpen = await host?.openPage({ url }).catch((cause: unknown) => {
      report({ level: 'warn', message: 'that page could not be opened in the app', cause })
      return true
    })
    if (!isOpen) report({ level: 'warn', message: 'that page could not be opened in the app' })
  }

  const page: HostedPage = {
    current,
    asking,
    desk,
    isDesktop: host !== undefined,
    report,
    reporting() {
      if (!current.connected()?.feedback?.now()) return undefined
      return (problem) =>
        desk.ask({ problem: { at: new Date().toISOString(), ...problem, screen: drawn?.screen } })
    },
    moved,
    drawn: () => drawn,
    drawnAs: (next) => void (drawn = next),
    openScope: undefined,
    words: () => words,
    speaks(s) {
      if (s === words) return
      words = s
      moved.tell()
    },
    reportsTo: (next) => void (diagnostics = next),
    async reload(before) {
      const { flush = async () => {}, notify = () => {} } = page.drawn() ?? {}
      const notKept = () => current.held()?.notices.notKept() ?? 0
      return reloadPage({ flush, notify, notKept, s: words }, before)
    },
    showServerPage(path) {
      const address = `${current.connected()?.environment ?? ''}${path}`
      if (host) void openPage(address)
      else window.open(address, '_blank', 'noopener,noreferrer')
    },
    returnTo: () => (host ? undefined : location.pathname + location.search + location.hash),
    holdsOnly() {
      const notKept = current.connected()?.notices.notKept() ?? 0
      if (notKept > 0 || desk.kept() !== undefined || draftHeld()) return true
      // A write that is still under way may be refused, too.
      return drawn !== undefined && drawn.refusals.underway() + drawn.refusals.list().length > 0
    },
    signIn() {
      // What was chosen in a dialog is held as little as typed words are, and goes with the page.
      void current.held()?.signedIn?.signIn({ stays: page.holdsOnly() || modalUp() })
    },
    switchServer: host && (() => void switchServer()),
    personEntries() {
      const inside = current.connected()
      if (!inside?.signedIn) return []
      return personEntries({
        standing: inside.signedIn.standing(),
        at: inside.environment,
        s: words,
        returnTo: page.returnTo(),
        openPage: host && ((address) => void openPage(address)),
        onSignIn: page.signIn,
        onSignOut: () => void signOut(inside),
        onSwitch: page.switchServer,
      })
    },
  }
  return page
}
