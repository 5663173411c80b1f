import { desktopHosted } from '#renderer/host/desktopHosted.ts'
import { isStillWriting } from '#renderer/kit/drafts/boxWrittenIn.ts'
import { nodesOf } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeTree } from '#renderer/model/repositories/repositories.ts'
import type { Diagnostics } from '#renderer/shell/sources/shell.ts'
import { given } from '#shared/given.ts'
import { listeners } from '#shared/listeners.ts'
import type { ConnectionRefusedFrame, WelcomeFrame } from '#shared/protocol/frames.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { agentsClient } from '../agents/agentsClient.ts'
import { wasReadOnly } from '../changes/inTheWay.ts'
import { eventStreamDoor } from '../channel/eventStreamDoor.ts'
import { httpCommandChannel } from '../channel/httpCommandChannel.ts'
import { reconnectWhenBack } from '../channel/reconnectWhenBack.ts'
import { webSocketDoor } from '../channel/webSocketDoor.ts'
import type { Report } from '../connect/connectAsking.ts'
import { refusalSentence } from '../connect/refusalSentence.ts'
import { servedWelcome } from '../connect/servedPage.ts'
import { noAnswerFrom, shakeHands } from '../connect/shakeHands.ts'
import { pageCopyFor } from '../copy/pageCopies.ts'
import { feedbackClient } from '../feedback/feedbackClient.ts'
import { progressClient } from '../learning/progress/progressClient.ts'
import { hostedNotices } from '../notices/hostedNotices.ts'
import { reaching } from '../notices/reaching.ts'
import { recentActivity } from '../notices/recentActivity.ts'
import { scopeWatching } from '../notices/scopeWatching.ts'
import { sharingNote } from '../notices/sharingNote.ts'
import { carriedLack } from '../olderServer/lacksOf.ts'
import { notSentKey } from '../olderServer/lackWords.ts'
import { browserQueue } from '../pending/browserQueue.ts'
import { desktopQueue } from '../pending/desktopQueue.ts'
import { durableQueue } from '../pending/durableQueue.ts'
import { pendingWork } from '../pending/pendingWork.ts'
import { queueKey } from '../pending/queueRecord.ts'
import { hostedRepositories } from '../repositories/hostedRepositories.ts'
import { hostedSession } from '../session/hostedSession.ts'
import { followPerson } from '../signIn/followPerson.ts'
import { commenting, reading } from '../signIn/grants.ts'
import { hostedAttachments } from './hostedAttachments.ts'
import type { OpenedServer } from './hostedInside.ts'
import { HOSTED_REPORTS } from './hostedReports.ts'
import { openedAs } from './openedAs.ts'
import { named } from './practiceNames.ts'
import { registerRights } from './registerRights.ts'
import { speakAgain } from './speakAgain.ts'
import { treeFirst } from './treeFirst.ts'

export interface ServerToOpen {
  readonly server: string
  /** Saves asking for one. */
  readonly welcome?: WelcomeFrame | undefined
}

export interface OpenOverServerSettings {
  readonly diagnostics: Diagnostics
  /** The words of the language that the app speaks now. */
  words(): Translate
  /** Loads the page again without losing anything. Answers false where the page stays. */
  reload(before: () => void): Promise<boolean>
  /** Tells the person, on whatever screen they are. */
  tell(key: string): void
}

/** Opens the work on a server. Only the greeting is waited for: no frame may come before all is there to hear it. */
export async function openOverServer(
  { server: origin, welcome: greeted }: ServerToOpen,
  { diagnostics, words, reload, tell }: OpenOverServerSettings,
): Promise<OpenedServer> {
  const report: Report = (said) => diagnostics.report({ ...said, where: HOSTED_REPORTS })
  const first = greeted ?? servedWelcome(origin) ?? (await greetedBy(origin, report, words()))
  const host = desktopHosted()
  const copy = pageCopyFor(origin)
  const { kept } = copy
  const elsewhere = () => words()('hosted.elsewhere')

  const [work, notices, watching, reached] = [pendingWork(), hostedNotices(), scopeWatching(), reaching()]
  const { account, rights, who, welcome, asked, askedAsThem, askRights, heardWelcome } = openedAs(first, {
    origin,
    report,
    notices,
    words,
    channel: () => channel,
    forget: kept.wipe,
    reload,
  })
  const feedback = feedbackClient({ origin, fetch: askedAsThem, report })
  const progress = progressClient({
    origin,
    fetch: askedAsThem,
    report,
    subject: () => followed(),
    onNotTaken: () => tell('hosted.progressNotTaken'),
  })
  const followed = followPerson(who, [progress, feedback])

  // Nothing can be read by nobody.
  let isUp = navigator.onLine && account !== ''
  const speaking = speakAgain(first, {
    origin,
    fetch: asked,
    report,
    onMoved: () => watching.treeChanged(),
  })

  const peopleChanged = listeners()
  work.onChange(() => {
    if (work.pending().length === 0) notices.settled()
    reached.watching(work.pending())
  })

  const channel = httpCommandChannel({
    origin,
    client: host ? 'Desktop' : 'Browser',
    fetch: asked,
    spokenLanguage: speaking.now,
    doors: [webSocketDoor({ origin }), eventStreamDoor({ origin, fetch: asked })],
    stats: () => ({
      pendingSteps: work.pending().length,
      pendingResolutions: work.unresolved().length,
    }),
    onFailure: (cause) => report({ level: 'warn', message: 'the connection went', cause }),
    onWelcome: heardWelcome,
    onConnection: heardConnection,
    onRefused: (frame) => void connectionRefused(frame),
    onNextTry: reached.heardNextTry,
    onHeard: reached.heard,
    onStep: kept.stepped,
    onScope(frame) {
      kept.scope(frame)
      if (frame.tree ?? frame.index) watching.treeChanged()
    },
    onFile({ scope, seq }) {
      kept.leftBehind(scope, seq)
      session.external(scope)
    },
    onPeople: () => peopleChanged.tell(),
    onProgress: (badges) => followed() !== undefined && progress.heard(badges),
    onAnswered({ stepId, ms, answer }) {
      const outcome = 'seq' in answer ? `number ${answer.seq}` : answer.refused
      const trace = answer.traceId === undefined ? '' : `, trace ${answer.traceId}`
      report({ level: 'info', message: `step ${stepId} was answered in ${ms} ms: ${outcome}${trace}` })
      if ('refused' in answer && wasReadOnly({ reason: answer.refused })) void askRights()
    },
  })
  const stopReconnecting = reconnectWhenBack({
    networkGone: channel.networkGone,
    // The page may be gone before they have left the field.
    lookedAway: () => session.flush({ all: true }),
    backNow() {
      channel.backNow()
      void who.ask()
    },
  })
  if (!isUp) {
    reached.heardConnection(false)
    watching.connection(false)
  }

  const queue = durableQueue({
    store: host ? desktopQueue(host) : browserQueue(),
    key: queueKey(origin),
    account,
    onFailure(cause) {
      report({ level: 'warn', message: 'the step was not kept locally; it is still sent', cause })
      notices.notKeptOne()
    },
  })
  const session = hostedSession({
    channel,
    work,
    queue,
    account,
    by: () => welcome().you?.name ?? '',
    seq: (scope) => welcome().seq[scope],
    maySend: () => sending.isKnown(),
    isWriting: isStillWriting,
    async findScopes() {
      kept.treeMoved()
      await readTree()
    },
    heldBack: (command) => carriedLack(command, speaking.now()) !== undefined,
    onScopeStep({ scope, stepId, command }) {
      if (!kept.isOwn(stepId) && command.type !== 'scope.describe') readAgain(scope)
    },
    onGap: readAgain,
    onFailure: (cause) => report({ level: 'warn', message: 'a step did not get there', cause }),
  })
  void session.recover()

  const connection = {
    origin,
    fetch: askedAsThem,
    spokenGeneration: () => speaking.now().generation,
    relearn: speaking.again,
  }
  const repositories = hostedRepositories({
    connection,
    kept,
    elsewhere,
    speaking: speaking.now,
    notSent: notSentKey,
    published: { ...session, connected: () => isUp },
  })
  const { scopes } = repositories
  const readTree = async (): Promise<ScopeTree> => {
    const tree = await scopes.tree()
    session.filed(new Map(nodesOf(tree.root).map(({ id, address }) => [id, address])))
    const root = named(tree.root, words())
    return root === tree.root ? tree : { ...tree, root }
  }
  const sending = treeFirst(readTree)
  sending.onKnown(() => session.flush())
  reached.readAgainBy(() => {
    const standing = who.standing()
    if (!standing.asked || standing.who) channel.resume()
    channel.backNow()
    watching.treeChanged()
  })

  /** The scope stands on the server as no step has made it. */
  function readAgain(scope: string) {
    kept.leftBehind(scope)
    watching.changedScope(scope)
  }

  function heardConnection(now: boolean) {
    isUp = now
    reached.heardConnection(now)
    copy.connected(now, welcome().scopes)
    if (now && copy.newest()) void repositories.recheckAfterWelcome()
    void sending.heardConnection(now)
    watching.connection(now)
    if (!now) return
    peopleChanged.tell()
    if (followed() !== undefined) void progress.ask()
  }

  async function connectionRefused({ reason, sentence }: ConnectionRefusedFrame) {
    if (reason === 'auth') return who.refused()
    if ((reason === 'core' || reason === 'format') && (await speaking.again().catch(() => false))) {
      return channel.resume()
    }
    report({ level: 'error', message: `the server refused this build: ${reason}` })
    return notices.refused(refusalSentence(given({ refused: reason, sentence }), words()))
  }

  return {
    ...given({ accent: first.accent }),
    ...reading(rights.now),
    rights,
    environment: origin,
    name: new URL(origin).host,
    repositories: { ...repositories, scopes: { ...scopes, tree: () => reached.reads(readTree()) } },
    work,
    workOfOthers: queue.ofOthers,
    session: {
      ...session,
      bind(scope) {
        channel.firstView(performance.now())
        // Pictures and the type are written by the scope itself, which tries again only at the next edit.
        const stop = sending.onKnown(() => void scope.flush().catch(() => {}))
        const letGo = session.bind(scope)
        return () => {
          stop()
          letGo()
        }
      },
    },
    notices,
    changes: watching.changes,
    signedIn: who,
    agents: agentsClient({ origin, fetch: askedAsThem, elsewhere }),
    feedback,
    progress,
    sharingNote: sharingNote({ origin, signedIn: who, feedback }),
    reaching: reached,
    connected: () => isUp,
    speaking: speaking.now,
    welcome,
    opensAt: landingIn(window.location.search),
    recentActivity: recentActivity({
      origin,
      fetch: asked,
      elsewhere,
      subject() {
        const standing = who.standing()
        return standing.asked ? standing.who?.subject : welcome().you?.subject
      },
      onFailure: (cause) =>
        report({ level: 'info', message: 'the activity of a scope could not be read', cause }),
    }),
    trail: () => diagnostics.recent().filter(({ where }) => where === HOSTED_REPORTS),
    people: {
      ...registerRights(repositories.people, () => welcome().you),
      appliesPolicy: true,
      managingRight: true,
      me: () => welcome().you?.person,
      account: () => welcome().you?.account,
      changes: peopleChanged.add,
    },
    comments: commenting(() => welcome().you),
    attachments: hostedAttachments(connection, words),
    close() {
      stopReconnecting()
      reached.stop()
      session.close()
      channel.close()
      const message = 'another source is open; the connection to this environment is closed'
      report({ level: 'info', message })
    },
  }
}

async function greetedBy(origin: string, report: Report, s: Translate): Promise<WelcomeFrame> {
  const answer = await shakeHands(origin)
  if ('welcome' in answer) return answer.welcome
  report({ level: 'error', message: `the server refused this build: ${answer.refused}` })
  if (answer.refused === 'unreachable') throw noAnswerFrom(origin)
  throw new Error(refusalSentence(answer, s))
}

/** Where a link leads that a server has made; else the organisation itself. */
function landingIn(search: string): NonNullable<OpenedServer['opensAt']> {
  const query = new URLSearchParams(search)
  const [scope, view] = [query.get('scope') ?? '', query.get('board') ?? undefined]
  return given({ scope, view: scope === '' ? undefined : view })
}
