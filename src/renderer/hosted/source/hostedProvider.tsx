import { browserStorage } from '#renderer/host/browserStorage.ts'
import { desktopHosted } from '#renderer/host/desktopHosted.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { ProviderParts, SourceSayings } from '#renderer/shell/sources/providerParts.ts'
import type { OpeningBase, SourceProvider } from '#renderer/shell/sources/sourceProvider.ts'
import { heldSteps } from '#renderer/storage/heldSteps/heldSteps.ts'
import { given } from '#shared/given.ts'
import { accountOf } from '#shared/protocol/accountOf.ts'

import { reachesFromHere, rememberServer } from '../connect/knownServers.ts'
import { servedDrawingOrigin } from '../connect/servedPage.ts'
import { noAnswerFrom } from '../connect/shakeHands.ts'
import { FeedbackButton } from '../feedback/FeedbackButton.tsx'
import { FEEDBACK_TABS } from '../feedback/feedbackDesk.ts'
import { FeedbackPage } from '../feedback/reading/FeedbackPage.tsx'
import { HostedChrome } from '../frame/HostedChrome.tsx'
import { hostedFrame } from '../frame/hostedFrame.tsx'
import { LazyLearnPage, LazyProgressPanel } from '../learning/lazyLearning.ts'
import { ProgressFace } from '../learning/progress/ProgressFace.tsx'
import { cannotKeepOf } from '../olderServer/lackWords.ts'
import { mayWrite } from '../signIn/grants.ts'
import { type Saying, sayingFor } from '../status/sayingFor.ts'
import { standingOf } from '../status/wordFor.ts'
import { registerHostedStrings } from '../words/hostedWords.ts'
import type { HostedInside } from './hostedInside.ts'
import { HOSTED_KIND, type HostedPage, hostedPage, LEARN_PAGE } from './hostedPage.ts'
import { type HostedOpening, openingFrom } from './openingFrom.ts'
import { wayInLabel } from './wayInLabel.ts'

/** Shared work as one more kind of place. Made once for a page, it answers for whichever server is open. */
export function hostedProvider(): SourceProvider<HostedOpening> {
  registerHostedStrings()
  const page = hostedPage()
  const { current, asking } = page
  const { isDesktop } = page
  return {
    kind: HOSTED_KIND,
    describeKey: 'hosted.describe',
    keepFailedKey: 'hosted.keepFailed',
    refusedWordKey: 'hosted.refusedWord',
    connect: {
      labelKey: 'hosted.connect',
      open: asking.request,
      fromLocation: openingFrom,
      offer({ source, location }) {
        current.seen(source)
        return wayInLabel(source, location, { kind: HOSTED_KIND, isDesktop })
      },
    },
    open: (opening, base) => opened(page, opening, base),
    frame: hostedFrame(page),
    barButton: (props) => <FeedbackButton page={page} {...props} />,
    problemAction: {
      labelKey: 'hosted.feedback.report',
      run: (problem) => page.desk.ask({ problem }),
      available: () => page.reporting() !== undefined,
    },
    pages: [
      {
        page: 'feedback',
        tabs: FEEDBACK_TABS,
        Page: ({ onClose }) => <FeedbackPage page={page} onClose={onClose} />,
      },
      {
        page: LEARN_PAGE,
        tabs: ['learn', 'progress'],
        Page: ({ open, onClose }) => (
          <LazyLearnPage progress={current.connected()?.progress} open={open} onClose={onClose} />
        ),
      },
    ],
    chrome: (props) => <HostedChrome page={page} {...props} />,
    chipPanel: ({ open, close }) => <LazyProgressPanel page={page} open={open} close={close} />,
    chipFace: ({ label }) => <ProgressFace inside={current.held()} label={label} />,
    /** Names the person who is signed in; else the place itself. */
    chip() {
      const inside = current.held()
      const standing = inside?.signedIn?.standing()
      const hasNew = (inside?.progress?.fresh().length ?? 0) > 0
      return (
        inside && {
          label: (standing?.asked && standing.who?.name) || inside.name,
          ...(inside.signedIn && { tip: hasNew ? 'hosted.chip.newBadge' : 'hosted.chip.tip' }),
        }
      )
    },
    statusOf: (work) => current.held()?.work.statusOf(work) ?? work.status,
    recentActivity: (scope) =>
      current
        .held()
        ?.recentActivity?.(scope)
        .then((lines) => lines ?? []),
    connected: () => current.held()?.connected?.() ?? true,
  }
}

/** Tabs that share their work have no server: it lies where this browser keeps it. */
const IN_THIS_BROWSER: SourceSayings = {
  describeKey: 'shell.sourceTipBrowser',
  whereKey: 'browser.where',
  removeKey: 'picker.deleteBodyBrowser',
  riskKey: 'browser.risk',
  keepFailedKey: 'browser.keepFailed',
  refusedWordKey: 'browser.refusedWord',
}

async function opened(page: HostedPage, opening: HostedOpening, base: OpeningBase): Promise<ProviderParts> {
  page.reportsTo(base.diagnostics)
  if (base.s) page.speaks(base.s)
  const inside = await insideOf(page, opening, base)
  const isCurrent = () => page.current.held() === inside

  const { work, notices, signedIn, reaching, feedback, progress, sharingNote, speaking, connected } = inside
  for (const part of [work, notices, signedIn, reaching, feedback, progress, sharingNote]) {
    part?.onChange(page.moved.tell)
  }
  inside.rights?.onChange((before) => {
    page.moved.tell()
    const scope = page.openScope?.scope ?? page.drawn()?.screen?.home?.path ?? ROOT_SCOPE
    const isTaken = mayWrite(before, scope) && inside.readOnlyAt?.(scope) === true
    if (isTaken && isCurrent()) page.drawn()?.notify(page.words()('hosted.readOnlyNow'), 'warning')
  })
  page.current.opened(inside)
  void signedIn?.ask()
  const account = inside.welcome && accountOf(inside.welcome().you)
  const storage = browserStorage()

  return {
    repositories: inside.repositories,
    publishesSteps: true,
    // Whoever signs in next in this browser must not land it.
    ...(storage && { heldSteps: heldSteps([inside.environment, account].join(' '), storage) }),
    changes: inside.changes,
    source: {
      provider: HOSTED_KIND,
      name: inside.name,
      key: inside.environment,
      ...given({ account }),
    },
    again: () => openingAgain(inside, opening),
    onSourceWork: page.moved.add,
    onScopeSession(session) {
      if (!isCurrent()) return () => {}
      page.openScope = session
      const letGo = inside.session.bind(session)
      return () => {
        if (page.openScope === session) page.openScope = undefined
        letGo()
      }
    },
    ...partsOf(inside),
    ...(!signedIn && { sayings: IN_THIS_BROWSER }),
    ...(connected && {
      shareAddress: () => (isCurrent() ? inside.environment : undefined),
      copyRefused: () => hindranceOf(page, inside, 'signedOut'),
      sourceFailure: () => hindranceOf(page, inside, 'signedOut', 'refused'),
    }),
    ...(speaking && { cannotKeep: cannotKeepOf(speaking) }),
    ...(servedDrawingOrigin() !== undefined && { drawingOrigin: servedDrawingOrigin }),
  }
}

async function insideOf(
  page: HostedPage,
  opening: HostedOpening,
  { beneath, changesBeneath, diagnostics }: OpeningBase,
): Promise<HostedInside> {
  // Whoever keeps their work elsewhere never fetches these.
  if ('bus' in opening) {
    if (!beneath) throw new Error('tabs share what the browser keeps, and it keeps nothing')
    const { openOverBus } = await import('../tabs/openOverBus.ts')
    return openOverBus(opening.bus, beneath, { changes: changesBeneath })
  }
  const host = desktopHosted()
  rememberServer(opening.server)
  if (host) await reachesFromHere(opening.server, host)
  const { openOverServer } = await import('./openOverServer.ts').catch((cause: unknown) => {
    // In a browser the script comes from the server too, which may be starting again.
    throw host ? cause : noAnswerFrom(opening.server, cause)
  })
  return openOverServer(opening, {
    diagnostics,
    words: page.words,
    reload: page.reload,
    tell: (key) => page.drawn()?.notify(page.words()(key), 'warning'),
  })
}

const openingAgain = ({ environment, welcome }: HostedInside, opening: HostedOpening): HostedOpening =>
  welcome ? { server: environment, welcome: welcome() } : opening

/** Only what this place has: an absent part is offered nowhere. */
function partsOf(inside: HostedInside) {
  const { accent, attachments, comments, opensAt, people, readOnlyAt, readsOnly } = inside
  return {
    ...(accent !== undefined && { accent }),
    ...(attachments && { attachments }),
    ...(comments && { comments }),
    ...(opensAt && { opensAt }),
    ...(people && { people }),
    ...(readOnlyAt && { readOnlyAt }),
    ...(readsOnly && { readsOnly }),
  }
}

/** What stands in the way of all work on the server says more than why one write failed. */
function hindranceOf(
  { words }: HostedPage,
  inside: HostedInside,
  ...situations: readonly Saying['situation'][]
): string | undefined {
  const saying = sayingFor(standingOf(inside))
  if (!saying || !situations.includes(saying.situation)) return undefined
  const { key, count, detail } = saying
  return [words()(key, { count }), detail].filter(Boolean).join(' ')
}
