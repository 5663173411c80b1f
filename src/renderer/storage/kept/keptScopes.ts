import { SCOPE_RECORD } from '#renderer/model/differences/recordsChanged.ts'
import type { RecordReference } from '#renderer/model/lists/recordReference.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import type {
  Applied,
  Refused,
  ScopeNode,
  ScopeRepository,
  ScopeState,
  ScopeTree,
} from '#renderer/model/repositories/repositories.ts'
import { type NewScope, type ScopeWork, isRefused } from '#renderer/model/repositories/scopeWork.ts'
import { type ScopeContent, emptyContent } from '#renderer/model/scopes/scopeContent.ts'
import {
  ROOT_SCOPE,
  ancestorScopes,
  isSafeScopePath,
  isWithinScope,
} from '#renderer/model/scopes/scopePaths.ts'
import {
  STEP_ELSEWHERE,
  type Step,
  applySteps,
  partlyReadRefusal,
  putBackOf,
} from '#renderer/model/scopes/scopeSteps.ts'
import { says } from '#renderer/model/scopes/scopeSummary.ts'
import { byId } from '#shared/order.ts'

import { closeEntry } from '../history/closeEntry.ts'
import { bytesMissing } from '../history/namedPictures.ts'
import { rememberSteps, scopeOfStep } from './appliedSteps.ts'
import { indexChanged } from './indexLog.ts'
import {
  type KeptScope,
  type KeptTransaction,
  keptScopesIn,
  metaOf,
  minted,
  putMeta,
  withRecords,
} from './keptShelves.ts'
import { makeAncestors, makeScope } from './makeScope.ts'
import type { Source } from './source.ts'
import { type ReadContent, forget, readContent, readState, writeContent } from './storedContent.ts'

/** Every scope of the organisation, kept in the source's store. Each operation is one transaction. */
export class KeptScopes implements ScopeRepository {
  readonly id: string
  readonly #source: Source

  constructor(source: Source) {
    this.id = source.id
    this.#source = source
  }

  tree(): Promise<ScopeTree> {
    return this.#source.read(async (tx) => {
      const { treeRevision: revision } = await metaOf(tx)
      return { revision, root: treeOf(await keptScopesIn(tx)) }
    })
  }

  state(scope: string): Promise<ScopeState | undefined> {
    return this.#source.read(async (tx) => {
      const kept = await tx.get('scopes', scope)
      return kept && readState(tx, kept)
    })
  }

  apply(work: readonly ScopeWork[]): Promise<Applied | Refused> {
    const now = Date.now()
    return this.#source.write(async (tx) => {
      const runs = await runsOf(tx, work)
      if (isRefused(runs)) return runs

      const planned: Planned[] = []
      for (const run of runs) {
        const plan = await planOf(tx, run)
        if (isRefused(plan)) return plan
        if (plan.isChanged || plan.putBack) planned.push(plan)
      }

      await rememberSteps(tx, runs, now)
      if (planned.length > 0) await commit(tx, planned, this.#source.by, now)

      const revisions: string[] = []
      for (const { scope } of work) revisions.push((await tx.get('scopes', scope))!.revision)
      return { revisions }
    })
  }

  async create(
    address: string,
    { name, ...description }: NewScope,
  ): Promise<{ readonly id: string; readonly revision: string } | Refused> {
    if (!isSafeScopePath(address)) return { refused: 'shell.badScopePath' }

    const now = Date.now()
    return this.#source.write(async (tx) => {
      const kept = await keptScopesIn(tx)
      if (kept.some((scope) => scope.address === address)) return { refused: 'shell.scopeTaken' }

      const above = await makeAncestors(tx, kept, address, now)
      const made = await makeScope(tx, address, emptyContent(name, description), now)
      await treeChanged(tx, [...above, made])
      return { id: made.id, revision: made.revision }
    })
  }

  move(scope: string, to: string, expects?: string): Promise<{ readonly revision: string } | Refused> {
    const now = Date.now()
    return this.#source.write(async (tx) => {
      const kept = await keptScopesIn(tx)
      const moved = kept.find(({ id }) => id === scope)
      const refused = moveRefusal(kept, moved, to, expects)
      if (refused || !moved) return { refused: refused ?? 'shell.scopeGone', scope }

      const above = await makeAncestors(tx, kept, to, now)
      const from = moved.address
      const moving = kept
        .filter(({ address }) => isWithinScope(address, from))
        .map((each) => ({
          from: each.address,
          scope: {
            ...each,
            address: `${to}${each.address.slice(from.length)}`,
            revision: minted(),
            pending: withRecords(each.pending, [SCOPE_RECORD], now),
          },
        }))
      for (const each of moving) {
        const closing = { from: each.from, to: each.scope.address }
        await closeEntry(tx, each.scope, { by: this.#source.by, moved: closing })
      }
      await treeChanged(tx, [...above, ...moving.map((each) => each.scope)])
      return { revision: moving.find((each) => each.scope.id === scope)!.scope.revision }
    })
  }

  remove(
    scope: string,
    expects?: string,
    { leafOnly = false }: { readonly leafOnly?: boolean } = {},
  ): Promise<{ readonly removed: readonly string[] } | Refused> {
    return this.#source.write(async (tx) => {
      const kept = await keptScopesIn(tx)
      const top = kept.find(({ id }) => id === scope)
      if (!top) return { removed: [] }
      if (top.address === ROOT_SCOPE) return { refused: 'shell.badScopePath', scope }
      if (expects !== undefined && expects !== top.revision) return { refused: 'shell.scopeMoved', scope }

      const removed = kept.filter(({ address }) => isWithinScope(address, top.address)).map(({ id }) => id)
      if (leafOnly && removed.length > 1) return { refused: 'shell.scopeHasChildren', scope }

      for (const id of removed) forget(tx, id)
      await treeChanged(tx, [], removed)
      return { removed }
    })
  }
}

/** A scope whose parent is missing hangs under the nearest one above it, so that none is out of reach. */
function treeOf(kept: readonly KeptScope[]): ScopeNode {
  const byAddress = new Map(kept.map((scope) => [scope.address, scope]))
  const childrenOf = new Map<string, KeptScope[]>()
  for (const scope of kept.toSorted((one, other) => byId(one.address, other.address))) {
    const above = ancestorScopes(scope.address).find((address) => byAddress.has(address))
    if (above === undefined) continue
    const siblings = childrenOf.get(above)
    if (siblings) siblings.push(scope)
    else childrenOf.set(above, [scope])
  }

  const nodeOf = ({ id, address, says: said, updatedAt }: KeptScope, parent?: string): ScopeNode => ({
    ...said,
    id,
    address,
    ...(parent !== undefined && { parent }),
    ...(updatedAt !== undefined && { updatedAt }),
    children: (childrenOf.get(address) ?? []).map((child) => nodeOf(child, id)),
  })
  return nodeOf(byAddress.get(ROOT_SCOPE)!)
}

/** The new steps of a work for one scope. */
interface Run {
  readonly kept: KeptScope
  readonly read: ReadContent
  readonly steps: Step[]
}

/** Sorts a work by scope and leaves out what was applied before, so that work sent again lands once. */
async function runsOf(tx: KeptTransaction, work: readonly ScopeWork[]): Promise<Run[] | Refused> {
  const scopes = new Map<string, KeptScope | undefined>()
  const runs = new Map<string, Run>()
  const sentTo = new Map<string, string>()

  for (const { scope, steps, expects } of work) {
    if (!scopes.has(scope)) scopes.set(scope, await tx.get('scopes', scope))
    const kept = scopes.get(scope)
    if (!kept) return { refused: 'shell.scopeGone', scope }

    const fresh: Step[] = []
    for (const step of steps) {
      const known = sentTo.get(step.stepId) ?? (await scopeOfStep(tx, step.stepId))
      if (known !== undefined && known !== scope)
        return { refused: STEP_ELSEWHERE, scope, stepId: step.stepId }
      if (known === undefined) fresh.push(step)
      sentTo.set(step.stepId, scope)
    }
    if (fresh.length === 0) continue

    const run = runs.get(scope) ?? { kept, read: await readContent(tx, kept), steps: [] }
    const { unreadable, later } = run.read
    const refused = unreadable && run.steps.length === 0 && partlyReadRefusal({ later }, fresh)
    if (refused) return { refused, scope }
    if (expects !== undefined && expects !== kept.revision) return { refused: 'shell.scopeMoved', scope }
    run.steps.push(...fresh)
    runs.set(scope, run)
  }
  return [...runs.values()]
}

interface Planned extends Run {
  readonly next: ScopeContent
  readonly isChanged: boolean
  readonly records: readonly RecordReference[]
  /** Puts back whole a scope that did not read whole. */
  readonly putBack?: ReturnType<typeof putBackOf>
}

async function planOf(tx: KeptTransaction, run: Run): Promise<Planned | Refused> {
  const scope = run.kept.id
  const applied = applySteps(run.read.content, run.steps)
  if (!applied.ok) return { refused: applied.refused, scope, stepId: applied.stepId }

  const { content: next, changed: isChanged, records } = applied
  const missing = await bytesMissing(tx, scope, run.read.content.images, next.images, run.steps)
  if (missing) {
    const { stepId } = missing
    return { refused: 'shell.imageBytesGone', scope, ...(stepId !== undefined && { stepId }) }
  }
  return { ...run, next, isChanged, records, putBack: run.read.unreadable && putBackOf(run.steps) }
}

async function commit(
  tx: KeptTransaction,
  planned: readonly Planned[],
  by: string,
  now: number,
): Promise<void> {
  let treeMoved = false
  for (const { kept, read, next, records, steps, putBack } of planned) {
    if (putBack) {
      const { subject } = putBack
      const pending = withRecords(kept.pending, [SCOPE_RECORD], now)
      const unread = await tx.get('contents', kept.id)
      await closeEntry(tx, { ...kept, pending }, { by, unread, ...(subject !== undefined && { subject }) })
    }
    const header = says(next)
    treeMoved ||= !same(header, kept.says)
    await writeContent(tx, kept.id, read.content.images, next, now)

    const at = Math.max(...steps.map((step) => step.at))
    tx.put('scopes', kept.id, {
      ...kept,
      revision: minted(),
      says: header,
      updatedAt: new Date(now).toISOString(),
      pending: withRecords(putBack ? undefined : kept.pending, records, at),
    })
  }
  if (treeMoved) await mintTreeRevision(tx)
  await indexChanged(
    tx,
    planned.map(({ kept }) => kept.id),
  )
}

function moveRefusal(
  kept: readonly KeptScope[],
  moved: KeptScope | undefined,
  to: string,
  expects: string | undefined,
): string | undefined {
  if (!moved) return 'shell.scopeGone'
  if (moved.address === ROOT_SCOPE || !isSafeScopePath(to)) return 'shell.badScopePath'
  if (isWithinScope(to, moved.address)) return 'shell.scopeIntoItself'
  if (kept.some(({ address }) => address === to)) return 'shell.scopeTaken'
  if (expects !== undefined && expects !== moved.revision) return 'shell.scopeMoved'
  return undefined
}

async function treeChanged(
  tx: KeptTransaction,
  changed: readonly KeptScope[],
  removed: readonly string[] = [],
): Promise<void> {
  await mintTreeRevision(tx)
  await indexChanged(
    tx,
    changed.map(({ id }) => id),
    removed,
  )
}

async function mintTreeRevision(tx: KeptTransaction): Promise<void> {
  putMeta(tx, { ...(await metaOf(tx)), treeRevision: minted() })
}
