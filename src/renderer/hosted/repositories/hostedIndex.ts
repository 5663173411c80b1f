import type { IndexChanges, IndexRepository } from '#renderer/model/repositories/repositories.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import { textIn } from '#shared/protocol/readFields.ts'

import { type AskedServer, ask } from '../copy/ask.ts'
import type { KeptCopy } from '../copy/keptCopy.ts'
import { type IndexRead, isIndexedScope } from '../copy/keptIndex.ts'
import { readable } from './answersRead.ts'
import { HOSTED_REPOSITORY } from './hostedScopes.ts'

export interface HostedIndex extends IndexRepository {
  /** After a welcome: asks whether the index that is held still stands. */
  recheck(): Promise<void>
}

export function hostedIndex({
  connection,
  kept,
}: {
  readonly connection: AskedServer
  readonly kept: KeptCopy
}): HostedIndex {
  const out = new Set<Promise<unknown>>()

  function waitedFor<Answer>(question: Promise<Answer>): Promise<Answer> {
    out.add(question)
    const forget = () => out.delete(question)
    question.then(forget, forget)
    return question
  }

  async function askSince(revision: string): Promise<IndexChanges | undefined> {
    const mark = kept.mark()
    const route = `/api/index?since=${encodeURIComponent(revision)}`
    const { status, body } = await ask(connection, 'GET', route, { accept: [404, 410] })
    if (status !== 200) return undefined
    const changes = readable(changesIn(body), 'changes')
    kept.foldIndex(changes, revision, mark)
    return changes
  }

  async function read(): Promise<IndexRead> {
    const now = kept.indexNow()
    if (now) return now
    const held = kept.indexHeld()
    if (held) await askSince(held.revision)
    const caughtUp = kept.indexNow()
    if (caughtUp) return caughtUp

    const mark = kept.mark()
    const { body } = await ask(connection, 'GET', '/api/index')
    const whole = readable(readIn(body), 'index')
    kept.keepIndex(whole, mark)
    return kept.indexHeld() ?? whole
  }

  return {
    id: HOSTED_REPOSITORY,
    read: () => waitedFor(read()),
    since: async (revision) => kept.since(revision) ?? waitedFor(askSince(revision)),
    async recheck() {
      await Promise.allSettled(out)
      if (kept.indexHeld() && !kept.indexNow()) await waitedFor(read()).catch(() => {})
    },
  }
}

function readIn(body: unknown): IndexRead | undefined {
  const { revision, scopes } = recordOf(body)
  const isRead = typeof revision === 'string' && Array.isArray(scopes) && scopes.every(isIndexedScope)
  return isRead ? { revision, scopes } : undefined
}

function changesIn(body: unknown): IndexChanges | undefined {
  const { revision, changed, removed } = recordOf(body)
  const read = readIn({ revision, scopes: changed })
  if (!read || !Array.isArray(removed)) return undefined
  return { revision: read.revision, changed: read.scopes, removed: removed.flatMap((id) => textIn(id) ?? []) }
}
