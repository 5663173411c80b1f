import { rootsFromSolutions } from '#renderer/model/analysis/solutionResults.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import { scopeSegments } from '#renderer/model/kinds/scopePaths.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import { type ScopeContent, emptyContent } from '#renderer/model/scopes/scopeContent.ts'
import { recordsBetween } from '#renderer/model/scopes/scopeSteps.ts'
import { says } from '#renderer/model/scopes/scopeSummary.ts'
import { fingerprint } from '#shared/files/fingerprint.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { byId } from '#shared/order.ts'

import { closeEntry } from '../history/closeEntry.ts'
import { bytesPut } from '../history/namedPictures.ts'
import { keyOf, ofScope } from '../transactions/shelfKeys.ts'
import { indexChanged } from './indexLog.ts'
import {
  type KeptScope,
  type KeptTransaction,
  keptScopesIn,
  mintTreeRevision,
  minted,
  withRecords,
} from './keptShelves.ts'
import { makeAncestors, makeScope } from './makeScope.ts'
import { type ReadContent, readContent, writeContent } from './storedContent.ts'

/** Whole scopes that come from elsewhere, such as from what an earlier version kept in this browser. */
export interface BroughtWork {
  readonly scopes: readonly BroughtScope[]
  /** The subject of the history entries that the landing closes. */
  readonly subject: string
  /** The subject of the entry that keeps what a person had changed before it is written over. */
  readonly safeguard: string
  /** Kept for the next preparing, never read here. */
  readonly note: unknown
  /** Addresses at which a person chose to keep what is there. */
  readonly settle?: readonly string[]
  /** Lands over scopes that were changed here too. */
  readonly force?: true
}

export interface BroughtScope {
  readonly address: string
  readonly content: ScopeContent
  readonly bytes: readonly { readonly contentAddress: string; readonly bytes: Uint8Array }[]
  readonly updatedAt?: string
}

export interface BroughtAnswer {
  /** Where the scope there did not read, so that nothing was landed over it. */
  readonly refused: readonly string[]
  /** Where both sides were changed, and a person has to say which one stands. */
  readonly diverged: readonly string[]
}

export interface LastBrought extends BroughtAnswer {
  readonly note: unknown
}

interface BroughtRecord extends LastBrought {
  readonly count: number
  readonly placed: Readonly<Record<string, Placing>>
}

/** What a landing, or a person's answer, left at an address. */
interface Placing {
  readonly scope?: string
  readonly revision?: string
  /** The print of the content that was brought. */
  readonly content?: string
}

const BROUGHT_KEY = 'brought'

export async function heldBrought(tx: KeptTransaction): Promise<BroughtRecord | undefined> {
  return (await tx.get('meta', BROUGHT_KEY)) as BroughtRecord | undefined
}

export async function lastBrought(tx: KeptTransaction): Promise<LastBrought | undefined> {
  const last = await heldBrought(tx)
  return last && { note: last.note, refused: last.refused, diverged: last.diverged ?? [] }
}

export async function land(
  tx: KeptTransaction,
  brought: BroughtWork,
  by: string,
  now: number,
): Promise<BroughtAnswer> {
  const { scopes, settle = [], note } = brought
  const last = await heldBrought(tx)
  const placed = new Map(Object.entries(last?.placed ?? {}))
  const kept = new Map((await keptScopesIn(tx)).map((scope) => [scope.address, scope]))

  const results: Landing[] = []
  for (const scope of scopes.toSorted((one, other) => depthOf(one) - depthOf(other))) {
    if (settle.includes(scope.address)) continue
    const landing = await landScope(tx, scope, placed.get(scope.address), { kept, brought, by, now })
    results.push(landing)
    for (const written of landing.written ?? []) kept.set(written.address, written)
    if (landing.placing) placed.set(scope.address, landing.placing)
  }
  for (const address of settle) {
    const stays = kept.get(address)
    const content = scopes.find((scope) => scope.address === address)?.content
    placed.set(address, {
      ...(stays && { scope: stays.id, revision: stays.revision }),
      ...(content && { content: printOf(content) }),
    })
  }

  const changed = results.flatMap(({ written = [] }) => written.map(({ id }) => id))
  if (results.some(({ treeMoved }) => treeMoved)) await mintTreeRevision(tx)
  if (changed.length > 0) await indexChanged(tx, changed)

  const addressesOf = (standing: Landing['standing']) =>
    results.filter((landing) => landing.standing === standing).map(({ address }) => address)
  const refused = addressesOf('refused')
  const answered = new Set([...addressesOf('landed'), ...settle])
  const asked = [
    ...(last?.diverged ?? []).filter((address) => !answered.has(address)),
    ...addressesOf('diverged'),
  ]
  const diverged = [...new Set(asked)].toSorted(byId)
  tx.put('meta', BROUGHT_KEY, {
    count: (last?.count ?? 0) + 1,
    note,
    refused,
    placed: Object.fromEntries(placed),
    diverged,
  } satisfies BroughtRecord)
  return { refused, diverged }
}

/** What became of one brought scope. */
interface Landing {
  readonly address: string
  readonly standing: 'diverged' | 'known' | 'landed' | 'refused'
  readonly placing?: Placing
  readonly written?: readonly KeptScope[]
  readonly treeMoved?: boolean
}

interface Circumstances {
  readonly kept: ReadonlyMap<string, KeptScope>
  readonly brought: BroughtWork
  readonly by: string
  readonly now: number
}

async function landScope(
  tx: KeptTransaction,
  brought: BroughtScope,
  placing: Placing | undefined,
  { kept, brought: { force, subject, safeguard }, by, now }: Circumstances,
): Promise<Landing> {
  const { address } = brought
  const content = printOf(brought.content)
  if (!force && placing?.content === content) return { address, standing: 'known' }
  const scope = asWrittenNow(brought)
  if (!scope) return { address, standing: 'refused' }

  const there = kept.get(address)
  const held = there && { ...(await readContent(tx, there)), kept: there }
  const records = held ? recordsBetween(held.content, scope.content) : []
  const isAlike = held && !held.unreadable && records.length === 0
  if (isAlike) {
    return {
      address,
      standing: 'landed',
      placing: { scope: held.kept.id, revision: held.kept.revision, content },
    }
  }
  if (held && !force && !isUntouched(held, placing)) return { address, standing: 'diverged' }
  if (held?.unreadable) return { address, standing: 'refused' }

  const isEmpty = held && isBlank(held.content)
  if (held?.kept.pending && !isEmpty) await closeEntry(tx, held.kept, { by, subject: safeguard })
  const at = Date.parse(scope.updatedAt ?? '') || now
  const { written, above } = held
    ? { written: await landOver(tx, held, scope, records, at, now), above: [] }
    : await madeFor(tx, [...kept.values()], scope, at, now)
  tx.put('scopes', written.id, written)
  for (const { contentAddress, bytes } of scope.bytes) {
    tx.put('bytes', keyOf(written.id, contentAddress), bytes)
    await bytesPut(tx, written.id, contentAddress, now)
  }
  await closeEntry(tx, written, { by, subject })

  return {
    address,
    standing: 'landed',
    placing: { scope: written.id, revision: written.revision, content },
    written: [...above, written],
    treeMoved: !same(written.says, held?.kept.says),
  }
}

type Held = ReadContent & { readonly kept: KeptScope }

async function landOver(
  tx: KeptTransaction,
  { kept, content: before }: Held,
  { content, updatedAt }: BroughtScope,
  records: readonly RecordReference[],
  at: number,
  now: number,
): Promise<KeptScope> {
  await writeContent(tx, kept.id, before.images, content, now)
  const open = isBlank(before) ? kept.pending : undefined
  const [last] = await tx.range('entries', { ...ofScope(kept.id), reverse: true, limit: 1 })
  return {
    id: kept.id,
    address: kept.address,
    revision: minted(),
    says: says(content),
    updatedAt: updatedAt ?? new Date(now).toISOString(),
    // What it is written over may be younger, and the history would go back in time.
    pending: { ...withRecords(open, records, at), at: Math.max(at, last?.value.at ?? 0) },
  }
}

async function madeFor(
  tx: KeptTransaction,
  kept: readonly KeptScope[],
  { address, content, updatedAt }: BroughtScope,
  at: number,
  now: number,
): Promise<{ readonly written: KeptScope; readonly above: readonly KeptScope[] }> {
  const above = await makeAncestors(tx, kept, address, now)
  const scope = await makeScope(tx, address, content, at)
  const records = recordsBetween(emptyContent(content.model.name), content)
  const written = {
    ...scope,
    ...(updatedAt !== undefined && { updatedAt }),
    pending: withRecords(scope.pending, records, at),
  }
  return { written, above }
}

/** Nobody has changed it here since it was placed; what was never placed is untouched while it is empty. */
function isUntouched({ kept, content, unreadable }: Held, placing: Placing | undefined): boolean {
  if (!placing?.scope) return !unreadable && isBlank(content)
  return placing.scope === kept.id && placing.revision === kept.revision
}

function isBlank(content: ScopeContent): boolean {
  return recordsBetween(emptyContent(content.model.name), content).length === 0
}

/** Nothing where it does not read: one broken scope must not keep the whole store from starting. */
function asWrittenNow(scope: BroughtScope): BroughtScope | undefined {
  try {
    const content = { ...scope.content, model: rootsFromSolutions(scope.content.model) }
    isBlank(content)
    return { ...scope, content }
  } catch {
    return undefined
  }
}

/** Equal for two contents that hold the same. */
function printOf(content: ScopeContent): string {
  return fingerprint([stableJson(content)])
}

function depthOf({ address }: BroughtScope): number {
  return scopeSegments(address).length
}
