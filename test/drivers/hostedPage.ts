import type { Environment } from '#environment/environment.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import type { Door } from '#renderer/hosted/channel/door.ts'
import { eventStreamDoor } from '#renderer/hosted/channel/eventStreamDoor.ts'
import { httpCommandChannel } from '#renderer/hosted/channel/httpCommandChannel.ts'
import { webSocketDoor } from '#renderer/hosted/channel/webSocketDoor.ts'
import { keptCopy } from '#renderer/hosted/copy/keptCopy.ts'
import { durableQueue } from '#renderer/hosted/pending/durableQueue.ts'
import { pendingWork } from '#renderer/hosted/pending/pendingWork.ts'
import { NOTHING_KEPT, type QueueStore } from '#renderer/hosted/pending/queueRecord.ts'
import { hostedRepositories } from '#renderer/hosted/repositories/hostedRepositories.ts'
import { hostedSession } from '#renderer/hosted/session/hostedSession.ts'
import { type LiveSession, liveSession } from '#renderer/session/modelSession/liveSession.ts'
import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'

import { signedInPage } from './hostedServer.ts'

/** Somebody's page with one scope of a server open, as the app puts it together, but for the screen. */
export interface HostedPage {
  readonly session: LiveSession
  readonly hosted: ReturnType<typeof hostedSession>
  readonly work: ReturnType<typeof pendingWork>
  readonly repositories: ReturnType<typeof hostedRepositories>
  readonly channel: ReturnType<typeof httpCommandChannel>
  do(command: Command): void
  /** Nothing of its own waits, and it follows the scope. */
  isCalm(): boolean
  /** As when a tab is closed: nobody is asked, and nothing is finished. */
  close(): void
}

export interface HostedPageOptions {
  readonly scope?: string
  /** Where the browser keeps what waits. */
  readonly queue?: QueueStore
  readonly over?: 'events' | 'socket'
  /** Stands for its doors where a test speaks for the server itself. */
  readonly door?: Door
}

export async function openHostedPage(
  environment: Environment,
  name: string,
  { scope = 'sales', queue: store = queueInMemory(), over = 'socket', ...options }: HostedPageOptions = {},
): Promise<HostedPage> {
  const { origin } = environment
  const access = signedInPage(environment, name)
  const account = name.toLowerCase()
  const [work, kept] = [pendingWork(), keptCopy()]
  let isUp = false
  let isClosed = false
  let welcomed: Readonly<Record<string, number>> = {}

  const socket = webSocketDoor({ origin, WebSocket: access.WebSocket })
  const events = eventStreamDoor({ origin, fetch: access.fetch })
  const channel = httpCommandChannel({
    origin,
    client: 'Test',
    fetch: access.fetch,
    doors: [options.door ?? { events, socket }[over]],
    onWelcome: (welcome) => (welcomed = welcome.scopes),
    onStep: kept.stepped,
    onScope: kept.scope,
    onConnection(now) {
      isUp = now
      kept.connected(now, welcomed)
      if (now) hosted.flush()
    },
  })
  const queue = durableQueue({ store, key: origin, account, onFailure() {} })
  const hosted = hostedSession({
    channel,
    work,
    queue,
    account,
    by: () => name,
    explainedWithin: 500,
    onGap: () => void readAgain(),
  })
  const repositories = hostedRepositories({
    connection: { origin, fetch: access.fetch },
    kept,
    published: { ...hosted, connected: () => isUp },
    elsewhere: () => 'elsewhere',
  })

  const read = async () => {
    for (;;) {
      try {
        return (await readScope(repositories.scopes, scope))!
      } catch {
        if (isClosed) throw new Error('the page is closed')
        await new Promise((goOn) => setTimeout(goOn, 20))
      }
    }
  }
  const live = liveSession(await read(), false, () => ({
    notify() {},
    s: (key) => key,
    takenInTree: () => [],
  }))
  let stop = hosted.bind(recordOf(scope, live))
  live.onAdopted(() => {
    stop()
    stop = hosted.bind(recordOf(scope, live))
  })

  async function readAgain() {
    const now = await read().catch(() => undefined)
    if (now && !isClosed) live.adopt(now, false)
  }

  await hosted.recover()
  return {
    session: live,
    hosted,
    work,
    repositories,
    channel,
    do: (command) => void live.dispatch(command),
    isCalm: () => work.pending().length === 0 && !work.isUnread(scope),
    close() {
      isClosed = true
      stop()
      channel.close()
    },
  }
}

/** Outlives the pages that write to it. */
export function queueInMemory(): QueueStore {
  let kept = NOTHING_KEPT
  return {
    read: async () => kept,
    write: async (_, record) => void (kept = record),
  }
}

function recordOf(scope: string, live: LiveSession): ScopeSession {
  const { steps, dispatch, current, indexed, history, revision, openedFrom } = live
  const { onPublish: onChange, applyExternal, rebase, settled, renamed } = steps
  const readAt = openedFrom()
  return {
    scope,
    ...(readAt !== undefined && { openedFrom: readAt }),
    steps: { onChange, applyExternal, rebase, settled, renamed },
    dispatch: (command) => dispatch(command),
    current,
    indexed,
    history,
    revision,
    alsoHere() {},
    flush: async () => {},
  }
}
