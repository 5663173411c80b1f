import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import type { DistinctPair } from '#renderer/model/people/distinctPairs.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'
import type { Settings } from '#renderer/model/repositories/repositories.ts'
import type { ScopeSaying } from '#renderer/model/scopes/scopeSummary.ts'

import type { EntryState } from '../history/entryState.ts'
import type { NamedBytes } from '../history/namedPictures.ts'
import type { Transaction } from '../transactions/transactionalStore.ts'

/** A transaction of the six repositories, with what each shelf holds. */
export type KeptTransaction = Transaction<KeptShelves>

export interface KeptShelves {
  meta: unknown
  scopes: KeptScope
  /** `StoredContent`, unless something else wrote it. */
  contents: unknown
  library: ImageEntry
  bytes: Uint8Array
  bytesNamed: NamedBytes
  /** Since when nothing names the bytes. */
  bytesUnnamed: number
  entries: KeptEntry
  entryStates: EntryState
  settings: Settings
  indexLog: { readonly changed: readonly string[]; readonly removed: readonly string[] }
  people: RegisterEntry
  peopleLog: {
    readonly changed: readonly string[]
    readonly removed: readonly string[]
    readonly distinct?: boolean
  }
  peopleRemoved: true
  peopleDistinct: DistinctPair
  appliedSteps: AppliedStep
}

export interface KeptScope {
  readonly id: string
  readonly address: string
  readonly revision: string
  readonly says: ScopeSaying
  readonly updatedAt?: string
  /** The open history entry: what was changed since the last one was closed. */
  readonly pending?: OpenEntry
}

export interface OpenEntry {
  readonly records: readonly RecordReference[]
  readonly at: number
}

export interface KeptEntry {
  /** One count for all scopes of the source. */
  readonly seq: number
  readonly scope: string
  readonly at: number
  readonly by: string
  readonly subject?: string
  readonly labels: readonly string[]
  readonly records: readonly RecordReference[]
  readonly moved?: { readonly from: string; readonly to: string }
  readonly unread?: true
}

interface AppliedStep {
  readonly scope: string
  readonly at: number
}

export interface SourceMeta {
  /** Never changes: it tells this store's revisions from those of any other, or of itself before it was cleared. */
  readonly nonce: string
  readonly indexSeq: number
  readonly treeRevision: string
  readonly entrySeq: number
  /** Only a store that has counted from its first day what names each picture may sweep the others. */
  readonly namesCounted?: boolean
}

const META_KEY = 'source'

export async function heldMeta(tx: KeptTransaction): Promise<SourceMeta | undefined> {
  return (await tx.get('meta', META_KEY)) as SourceMeta | undefined
}

export async function metaOf(tx: KeptTransaction): Promise<SourceMeta> {
  const meta = await heldMeta(tx)
  if (!meta) throw new Error('the store was read before it was planted')
  return meta
}

export function putMeta(tx: KeptTransaction, meta: SourceMeta): void {
  tx.put('meta', META_KEY, meta)
}

/** The tree has changed shape, or what it tells of a scope. */
export async function mintTreeRevision(tx: KeptTransaction): Promise<void> {
  putMeta(tx, { ...(await metaOf(tx)), treeRevision: minted() })
}

/** A new text, unlike any before. Nothing reads a meaning into it. */
export function minted(): string {
  return crypto.randomUUID()
}

export async function keptScopesIn(tx: KeptTransaction): Promise<KeptScope[]> {
  return (await tx.range('scopes', {})).map(({ value }) => value)
}

/** The open entry with more records, each once. */
export function withRecords(
  open: OpenEntry | undefined,
  records: readonly RecordReference[],
  at: number,
): OpenEntry {
  const all = [...(open?.records ?? []), ...records]
  const held = new Map(all.map((record) => [`${record.kind}:${record.id}`, record]))
  return { records: [...held.values()], at: Math.max(open?.at ?? 0, at) }
}
