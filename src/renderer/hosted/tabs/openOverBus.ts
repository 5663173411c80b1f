import { isStillWriting } from '#renderer/kit/drafts/boxWrittenIn.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import type { SourceChanges } from '#renderer/shell/sources/providerParts.ts'

import { type HostedNotices, hostedNotices } from '../notices/hostedNotices.ts'
import { scopeWatching } from '../notices/scopeWatching.ts'
import { browserQueue } from '../pending/browserQueue.ts'
import { durableQueue } from '../pending/durableQueue.ts'
import { pendingWork, type SessionWork } from '../pending/pendingWork.ts'
import { queueKey } from '../pending/queueRecord.ts'
import { type HostedSession, hostedSession } from '../session/hostedSession.ts'
import { broadcastCommandChannel } from './broadcastCommandChannel.ts'
import { busRepositories } from './busRepositories.ts'

const UNNAMED = 'Browser'

/** The parts of a source that the tabs of one browser share without any server. */
export interface OpenedBus {
  readonly environment: string
  readonly name: string
  readonly repositories: Repositories
  readonly work: SessionWork
  readonly session: HostedSession
  readonly notices: HostedNotices
  readonly changes: ReturnType<typeof scopeWatching>['changes']
  close(): void
}

interface BusSettings {
  /** Tells of what any tab writes where this browser keeps work. */
  readonly changes?: SourceChanges | undefined
  readonly page?: Pick<Window, 'addEventListener' | 'location' | 'navigator' | 'removeEventListener'>
}

export function openOverBus(
  bus: string,
  kept: Repositories,
  { changes, page = window }: BusSettings = {},
): OpenedBus {
  const by = new URLSearchParams(page.location.search).get('as') || UNNAMED
  const environment = `bus:${bus}`
  const [work, notices, watching] = [pendingWork(), hostedNotices(), scopeWatching()]
  work.onChange(() => {
    if (work.pending().length === 0) notices.settled()
  })
  const channel = broadcastCommandChannel({
    name: bus,
    by,
    bus: new BroadcastChannel(`tolmar:${bus}`),
    page,
    locks: page.navigator.locks,
    scopes: kept.scopes,
  })
  const repositories = busRepositories(kept, channel.wrote)
  const stopHearing = changes?.(ROOT_SCOPE, watching.treeChanged, true)
  const session = hostedSession({
    channel,
    work,
    queue: durableQueue({
      store: browserQueue(),
      key: queueKey(environment),
      onFailure: notices.notKeptOne,
    }),
    by: () => by,
    isWriting: isStillWriting,
    onGap: watching.changedScope,
  })
  void session.recover()
  return {
    environment,
    name: by === UNNAMED ? 'Shared tabs' : `Shared tabs · ${by}`,
    repositories,
    work,
    session,
    notices,
    changes: watching.changes,
    close() {
      stopHearing?.()
      session.close()
      channel.close()
    },
  }
}
