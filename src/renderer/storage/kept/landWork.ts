import { SCOPE_RECORD } from '#renderer/model/differences/recordsChanged.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import type { Applied, Refused } from '#renderer/model/repositories/repositories.ts'
import { type ScopeWork, isRefused } from '#renderer/model/repositories/scopeWork.ts'
import type { ScopeContent } from '#renderer/model/scopes/scopeContent.ts'
import { type Step, applySteps, partlyReadRefusal, putBackOf } from '#renderer/model/scopes/scopeSteps.ts'
import { says } from '#renderer/model/scopes/scopeSummary.ts'

import { closeEntry } from '../history/closeEntry.ts'
import { bytesMissing } from '../history/namedPictures.ts'
import { newSteps } from '../transactions/newSteps.ts'
import { rememberSteps, scopeOfStep } from './appliedSteps.ts'
import { indexChanged } from './indexLog.ts'
import { type KeptScope, type KeptTransaction, mintTreeRevision, minted, withRecords } from './keptShelves.ts'
import { type ReadContent, readContent, writeContent } from './storedContent.ts'

/** Lands all of a work or nothing: every refusal comes before the first write. */
export async function landWork(
  tx: KeptTransaction,
  work: readonly ScopeWork[],
  by: string,
  now: number,
): Promise<Applied | Refused> {
  const runs = await runsOf(tx, work)
  if (isRefused(runs)) return runs

  const planned: Planned[] = []
  for (const run of runs) {
    const plan = await planOf(tx, run)
    if (isRefused(plan)) return plan
    if (plan.isChanged || plan.putBack) planned.push(plan)
  }

  await rememberSteps(tx, runs, now)
  if (planned.length > 0) await commit(tx, planned, by, now)

  const revisions: string[] = []
  for (const { scope } of work) revisions.push((await tx.get('scopes', scope))!.revision)
  return { revisions }
}

/** The new steps of a work for one scope. */
interface Run {
  readonly kept: KeptScope
  readonly read: ReadContent
  readonly steps: Step[]
}

/** Sorts a work by scope and leaves out what was applied before. */
async function runsOf(tx: KeptTransaction, work: readonly ScopeWork[]): Promise<Run[] | Refused> {
  const scopes = new Map<string, KeptScope | undefined>()
  const runs = new Map<string, Run>()
  const newIn = newSteps((stepId) => scopeOfStep(tx, stepId))

  for (const each of work) {
    const { scope, expects } = each
    if (!scopes.has(scope)) scopes.set(scope, await tx.get('scopes', scope))
    const kept = scopes.get(scope)
    if (!kept) return { refused: 'shell.scopeGone', scope }

    const fresh = await newIn(each)
    if (isRefused(fresh)) return fresh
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

/** Which view opens first follows from where somebody looked last, and is no change that anybody made. */
function isOnlyLookedAt(before: ScopeContent, after: ScopeContent): boolean {
  return same({ ...before, activeDiagramId: '' }, { ...after, activeDiagramId: '' })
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
      ...((putBack || !isOnlyLookedAt(read.content, next)) && {
        updatedAt: new Date(now).toISOString(),
        pending: withRecords(putBack ? undefined : kept.pending, records, at),
      }),
    })
  }
  if (treeMoved) await mintTreeRevision(tx)
  await indexChanged(
    tx,
    planned.map(({ kept }) => kept.id),
  )
}
