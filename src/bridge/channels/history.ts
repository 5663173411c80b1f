import type { Kinds } from './kinds.ts'

export interface Commit {
  readonly sha: string
  readonly parents: readonly string[]
  /** Milliseconds since 1970. */
  readonly at: number
  readonly author: string
  /** The first line of the message. */
  readonly subject: string
  readonly message: string
  readonly changed: readonly string[]
  /** For each changed path its object before and after, empty where there was none; a bare log has no blobs. */
  readonly blobs?: Readonly<Record<string, readonly [before: string, after: string]>>
}

export interface LogWanted {
  readonly limit: number
  readonly paths?: readonly string[]
  /** Plain text to find in whole messages. */
  readonly grep?: string
  readonly tip?: string
  readonly skip?: number
  readonly firstParent?: boolean
  /** Without what each commit changed. */
  readonly bare?: boolean
}

export interface HistoryRow {
  readonly sha: string
  readonly subject: string
  readonly at: number
  readonly author: string
  readonly labels: readonly string[]
}

/** A path of the working tree that differs from the last commit. */
export interface WorkingChange {
  readonly path: string
  readonly deleted: boolean
}

/** "midway" is a merge, rebase, cherry-pick or revert under way, or an unmerged file; "detached" is no branch. */
export type Readiness = 'ready' | 'midway' | 'detached'

export interface TreeRow {
  readonly path: string
  readonly blob: string
}

export interface OlderFile {
  readonly path: string
  readonly text: string
}

/** Pictures come as bytes, everything else as text. */
export type FileAtCommit = OlderFile | { readonly path: string; readonly bytes: Uint8Array }

export interface Tag {
  readonly name: string
  readonly sha: string
  /** Empty for a tag without an annotation. */
  readonly message: string
}

export interface RemoteTarget {
  readonly name: string
  readonly branch: string
  readonly url: string
}

export type SyncOutcome =
  | 'done'
  | 'no-remote'
  | 'diverged'
  | 'rejected'
  | 'timeout'
  | 'credentials'
  | 'unreachable'
  | { readonly refused: string }

export type LabelOutcome = 'unnamed' | 'exists' | 'done'
export type TagOutcome = 'exists' | 'done'

/** Git in a granted folder. Commit ids are lower-case hexadecimal; paths are relative to the root, with "/". */
export interface HistoryRequests {
  available(): Promise<boolean>
  blobsAt(
    root: string,
    at: readonly { readonly sha: string; readonly path: string }[],
  ): Promise<readonly (string | undefined)[]>
  changes(root: string): Promise<readonly WorkingChange[]>
  commitPaths(root: string, paths: readonly string[], message: string): Promise<string | undefined>
  excludeLocal(root: string): Promise<void>
  filesAt(root: string, sha: string, prefix: string): Promise<readonly OlderFile[]>
  head(root: string): Promise<string | undefined>
  history(root: string, limit?: number, paths?: readonly string[]): Promise<readonly HistoryRow[]>
  init(root: string): Promise<void>
  isRepository(root: string): Promise<boolean>
  label(root: string, sha: string, name: string): Promise<LabelOutcome>
  log(root: string, wanted: LogWanted): Promise<readonly Commit[]>
  pull(root: string): Promise<SyncOutcome>
  push(root: string): Promise<SyncOutcome>
  readAt(root: string, sha: string, paths: readonly string[]): Promise<readonly FileAtCommit[]>
  readiness(root: string): Promise<Readiness>
  remote(root: string): Promise<RemoteTarget | undefined>
  resolve(root: string, side: 'theirs' | 'ours'): Promise<SyncOutcome>
  sizes(root: string, ids: readonly string[]): Promise<Readonly<Record<string, number>>>
  snapshot(root: string, message: string): Promise<string | undefined>
  startHistory(root: string): Promise<void>
  tag(root: string, sha: string, name: string, message: string): Promise<TagOutcome>
  tags(root: string): Promise<readonly Tag[]>
  texts(root: string, ids: readonly string[]): Promise<Readonly<Record<string, string>>>
  treeAt(root: string, sha: string, within: string): Promise<readonly TreeRow[]>
}

export const HISTORY_KINDS: Kinds<HistoryRequests> = {
  available: 'request',
  blobsAt: 'request',
  changes: 'request',
  commitPaths: 'request',
  excludeLocal: 'request',
  filesAt: 'request',
  head: 'request',
  history: 'request',
  init: 'request',
  isRepository: 'request',
  label: 'request',
  log: 'request',
  pull: 'request',
  push: 'request',
  readAt: 'request',
  readiness: 'request',
  remote: 'request',
  resolve: 'request',
  sizes: 'request',
  snapshot: 'request',
  startHistory: 'request',
  tag: 'request',
  tags: 'request',
  texts: 'request',
  treeAt: 'request',
}
