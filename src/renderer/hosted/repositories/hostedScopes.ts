import { commandToWire } from '#renderer/model/allCommands/wireCommand.ts'
import { scopeSegments } from '#renderer/model/kinds/scopePaths.ts'
import { isTextList } from '#renderer/model/lists/plainData.ts'
import { nodeAt } from '#renderer/model/repositories/readScopes.ts'
import type { Applied, Refused, ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import type { ScopeWork } from '#renderer/model/repositories/scopeWork.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import { given } from '#shared/given.ts'
import { listIn, textIn } from '#shared/protocol/readFields.ts'

import { ask } from '../copy/ask.ts'
import { seqOfRevision } from '../copy/seqOfRevision.ts'
import { carriedLack } from '../olderServer/lacksOf.ts'
import type { LackName } from '../olderServer/servedBefore.ts'
import type { SpokenLanguage } from '../olderServer/speakingTo.ts'
import { isBesideTheModel, isWholeScope } from '../session/besideTheModel.ts'
import type { HostedSession } from '../session/hostedSession.ts'
import { readable, refusalIn } from './answersRead.ts'
import { type ScopeReadsSettings, scopeReads } from './scopeReads.ts'

export const HOSTED_REPOSITORY = 'hosted'

/** The live channel is down, so that nobody can tell what a scope has come to. */
export class ChannelDown extends Error {
  override readonly name = 'ChannelDown'
}

export interface HostedScopesSettings extends ScopeReadsSettings {
  /** The session that follows the open scopes. */
  readonly published?: Pick<HostedSession, 'following' | 'settledAt'> & { connected(): boolean }
  readonly speaking?: () => SpokenLanguage
  /** The text key that says why a change was not sent to an older server. */
  readonly notSent?: (lack: LackName) => string
}

export interface HostedScopes extends Required<ScopeRepository> {
  /** After a welcome: asks whether the tree that is held still stands. */
  recheckTree(): Promise<void>
}

export function hostedScopes(settings: HostedScopesSettings): HostedScopes {
  const { connection, kept, published, speaking, notSent } = settings
  const { addressOf, madeAt, ...reads } = scopeReads(settings)
  /** What marks the scopes that were asked for and never answered, by their addresses. */
  const marks = new Map<string, string>()

  /** The first step that holds what an older server could not keep. */
  function heldBack(work: readonly ScopeWork[]): Refused | undefined {
    const language = speaking?.()
    if (!language || language.lacks.length === 0) return undefined
    for (const { scope, steps } of work) {
      for (const { stepId, command } of steps) {
        const lack = carriedLack(command, language)
        if (lack) return { refused: notSent?.(lack) ?? 'hosted.older.title', scope, stepId }
      }
    }
    return undefined
  }

  /**
   * What a scope says of itself does not depend on its model, which may have moved on by steps of this very page: it
   * expects the scope as these leave it.
   */
  async function expecting(run: ScopeWork): Promise<ScopeWork> {
    const address = addressOf(run.scope)
    const isBeside = run.steps.every(({ command }) => isBesideTheModel(command))
    if (run.expects === undefined || !isBeside || address === undefined || !published?.following(address)) {
      return run
    }
    const settled = published.connected()
      ? await published.settledAt(address, published.connected)
      : undefined
    if (settled === undefined) throw new ChannelDown('the server cannot be heard')
    const expected = seqOfRevision(run.expects)
    return expected !== undefined && expected <= settled ? { ...run, expects: String(settled) } : run
  }

  /** Where whole scopes arrive together: the lowest address above them all. Nothing where the work is another. */
  function landingAt(work: readonly ScopeWork[]): string | undefined {
    const isLanding =
      work.length > 1 &&
      work.every(({ steps: [only, ...more] }) => only && more.length === 0 && isWholeScope(only.command))
    const addresses = isLanding ? work.map(({ scope }) => addressOf(scope)) : []
    const [first, ...others] = addresses.map((address) =>
      address === undefined ? undefined : scopeSegments(address),
    )
    if (!first || others.includes(undefined)) return undefined
    const end = first.findIndex((name, at) => others.some((segments) => segments?.[at] !== name))
    return (end === -1 ? first : first.slice(0, end)).join('/')
  }

  return {
    id: HOSTED_REPOSITORY,
    ...reads,

    async apply(work): Promise<Applied | Refused> {
      const refusal = heldBack(work)
      if (refusal) return refusal
      const runs = await Promise.all(work.map(expecting))
      kept.applied(runs.flatMap(({ steps }) => steps.map(({ stepId }) => stepId)))
      const at = landingAt(runs)
      const route = at === undefined ? '/api/apply' : `/api/landing?at=${encodeURIComponent(at)}`
      const send = () => ask(connection, 'POST', route, { json: { work: commandToWire(runs) } })
      const { body } = await send().catch((cause: unknown) => {
        // An answer can get lost once all has landed. The same steps land only once.
        if (cause instanceof TypeError) return send()
        throw cause
      })
      const refused = refusalIn(body)
      if (refused) return refused
      const { revisions } = recordOf(body)
      kept.indexMoved()
      const isWhole = isTextList(revisions) && revisions.length === runs.length
      const applied = readable(isWhole ? revisions : undefined, 'revisions')
      for (const [each, { scope }] of runs.entries()) kept.heard(scope, seqOfRevision(applied[each]!) ?? 0)
      return { revisions: applied }
    },

    async create(at, scope) {
      // An answer can get lost once the scope stands, and a browser then sends the request again by itself. The view that
      // opens first names none yet: by it the scope is known from one that a colleague makes of the same name.
      const activeDiagramId = marks.get(at) ?? crypto.randomUUID()
      const json = { at, scope: { activeDiagramId, ...scope } }
      const asking = ask(connection, 'POST', '/api/scope', { json }).finally(moved)
      const { body } = await asking.catch((cause: unknown) => {
        marks.set(at, activeDiagramId)
        throw cause
      })
      marks.delete(at)
      const { id, revision } = recordOf(body)
      const refused = refusalIn(body)
      const taken =
        refused?.refused === 'shell.scopeTaken' ? nodeAt((await reads.tree()).root, at) : undefined
      const there = taken && (await reads.state(taken.id))
      if (there?.activeDiagramId === activeDiagramId) return { id: there.id, revision: there.revision }
      if (refused) return refused
      const isMade = typeof id === 'string'
      const scopeMade = readable(isMade ? { id, revision: textIn(revision) ?? '0' } : undefined, 'scope')
      madeAt(scopeMade.id, at)
      return scopeMade
    },

    async move(scope, to, expects) {
      const route = `/api/scope/${encodeURIComponent(scope)}/move`
      const question = { json: given({ to, expects }), accept: [404] }
      const { status, body } = await ask(connection, 'POST', route, question).finally(moved)
      if (status === 404) return { refused: 'shell.scopeGone', scope }
      const refused = refusalIn(body)
      if (refused?.refused === 'scope.unfiledBelow') return { refused: 'hosted.scopeUnfiledBelow', scope }
      if (refused) return refused
      kept.movedFrom(scope)
      return { revision: readable(textIn(recordOf(body).revision), 'revision') }
    },

    async remove(scope, expects, { leafOnly = false } = {}) {
      const query = new URLSearchParams(given({ expects, leafOnly: leafOnly ? '1' : undefined })).toString()
      const route = `/api/scope/${encodeURIComponent(scope)}${query && `?${query}`}`
      const { status, body } = await ask(connection, 'DELETE', route, { accept: [404] }).finally(moved)
      if (status === 404) return { removed: [] }
      const refused = refusalIn(body)
      if (refused) return refused
      const removed = listIn(recordOf(body).removed, textIn)
      for (const id of removed) kept.gone(id)
      return { removed }
    },

    async settle(address) {
      if (published?.following(address) && published.connected()) {
        await published.settledAt(address, published.connected)
      }
    },
  }

  /** Whatever came of it, the server may have changed the tree. */
  function moved() {
    kept.treeMoved()
    kept.indexMoved()
  }
}
