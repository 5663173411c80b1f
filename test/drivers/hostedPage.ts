import type { Environment } from '#environment/environment.ts'
import type { Door } from '#renderer/hosted/channel/door.ts'
import { eventStreamDoor } from '#renderer/hosted/channel/eventStreamDoor.ts'
import { httpCommandChannel } from '#renderer/hosted/channel/httpCommandChannel.ts'
import { webSocketDoor } from '#renderer/hosted/channel/webSocketDoor.ts'
import { keptCopy } from '#renderer/hosted/copy/keptCopy.ts'
import { durableQueue } from '#renderer/hosted/pending/durableQueue.ts'
import { pendingWork, type SessionWork } from '#renderer/hosted/pending/pendingWork.ts'
import { NOTHING_KEPT, type QueueStore } from '#renderer/hosted/pending/queueRecord.ts'
import {
  type HostedRepositories,
  hostedRepositories,
} from '#renderer/hosted/repositories/hostedRepositories.ts'
import { type HostedSession, hostedSession } from '#renderer/hosted/session/hostedSession.ts'

import { type FollowedPage, openFollowed } from './followedPage.ts'
import { signedInPage } from './hostedServer.ts'

/** Somebody's page on a server, with the scope “sales” open. */
export interface HostedPage extends Pick<FollowedPage, 'session'> {
  readonly hosted: HostedSession
  readonly work: SessionWork
  readonly repositories: HostedRepositories
  /** Whether the connection stands, as far as the page knows. */
  isUp(): boolean
  /** Goes on to something else than the scope. */
  leave(): void
  /** Finds out at once whether the connection stands. */
  backNow(): void
  /** As when a tab is closed: nobody is asked, and nothing is finished. */
  close(): void
}

export interface HostedPageOptions {
  /** Where the browser keeps what waits. */
  readonly queue?: QueueStore
  readonly over?: 'events' | 'socket'
  /** Whether the person stands in a text field. */
  isWriting?(): boolean
  /** What else is between the page and the server. */
  through?(door: Door): Door
}

export async function openHostedPage(
  environment: Environment,
  name: string,
  {
    queue: store = queueInMemory(),
    over = 'socket',
    isWriting = () => false,
    through = (door) => door,
  }: HostedPageOptions = {},
): Promise<HostedPage> {
  const { origin } = environment
  const { fetch, WebSocket } = signedInPage(environment, name)
  const account = name.toLowerCase()
  const [work, kept] = [pendingWork(), keptCopy()]
  let isUp = false
  let welcomed: Readonly<Record<string, number>> = {}

  const doors = { events: eventStreamDoor({ origin, fetch }), socket: webSocketDoor({ origin, WebSocket }) }
  const channel = httpCommandChannel({
    origin,
    client: 'Test',
    fetch,
    doors: [through(doors[over])],
    onWelcome: (welcome) => (welcomed = welcome.scopes),
    onStep: kept.stepped,
    onScope: kept.scope,
    onConnection(now) {
      isUp = now
      kept.connected(now, welcomed)
      if (now) hosted.flush()
    },
  })
  const hosted = hostedSession({
    channel,
    work,
    queue: durableQueue({ store, key: origin, account, onFailure() {} }),
    account,
    by: () => name,
    maySend: () => isUp,
    isWriting,
    explainedWithin: 500,
    onGap: () => void page.readAgain(),
  })
  const repositories = hostedRepositories({
    connection: { origin, fetch },
    kept,
    published: { ...hosted, connected: () => isUp },
    elsewhere: () => 'elsewhere',
  })
  const page = await openFollowed(hosted, repositories.scopes, 'sales')
  await hosted.recover()
  return {
    session: page.session,
    hosted,
    work,
    repositories,
    isUp: () => isUp,
    leave: page.close,
    backNow: channel.backNow,
    close() {
      page.close()
      hosted.close()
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
