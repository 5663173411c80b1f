import type { HostedSession } from '#renderer/hosted/session/hostedSession.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { type LiveSession, liveSession } from '#renderer/session/modelSession/liveSession.ts'
import { scopeSession } from '#renderer/session/scopeWrites/useScopeSessionSeam.ts'
import type { SourceChanges } from '#renderer/shell/sources/providerParts.ts'

/** A scope that somebody has open over a source that publishes its steps, as the app does it, but for the screen. */
export interface FollowedPage {
  readonly session: LiveSession
  /** The source tells that the scope is to be read again. */
  readAgain(): Promise<void>
  close(): void
}

export async function openFollowed(
  hosted: HostedSession,
  scopes: ScopeRepository,
  scope: string,
  changes?: SourceChanges,
): Promise<FollowedPage> {
  let isClosed = false
  const read = async () => {
    while (!isClosed) {
      const now = await readScope(scopes, scope).catch(() => undefined)
      if (now) return now
      await new Promise((goOn) => setTimeout(goOn, 20))
    }
    throw new Error('the page is closed')
  }
  const opened = await read()
  const session = liveSession(opened, false, () => ({
    notify() {},
    s: (key) => key,
    takenInTree: () => [],
  }))
  const bind = () =>
    hosted.bind(
      scopeSession({ id: opened.id, path: () => scope }, session, { alsoHere() {}, flush: async () => {} }),
    )
  let letGo = bind()
  session.onAdopted(() => {
    letGo()
    letGo = bind()
  })
  async function readAgain() {
    const now = await read().catch(() => undefined)
    if (now && !isClosed) session.adopt(now, false)
  }
  changes?.(scope, () => void readAgain())
  return {
    session,
    readAgain,
    close() {
      isClosed = true
      letGo()
    },
  }
}
