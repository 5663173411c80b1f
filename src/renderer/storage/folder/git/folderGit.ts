import type { desktopHistory } from '#renderer/host/bridge.ts'

/** The host's git. What it answers is what every history of a folder answers. */
export type HostHistory = NonNullable<ReturnType<typeof desktopHistory>>

type Answer<Request extends keyof HostHistory> = Awaited<ReturnType<HostHistory[Request]>>

export type Commit = Answer<'log'>[number]
export type LogWanted = Parameters<HostHistory['log']>[1]
export type WorkingChange = Answer<'changes'>[number]
type Readiness = Answer<'readiness'>
export type TreeRow = Answer<'treeAt'>[number]
type FileAtCommit = Answer<'readAt'>[number]
export type Tag = Answer<'tags'>[number]
type TagOutcome = Answer<'tag'>

/**
 * The history of a folder, kept by git, in this browser or in memory. Paths begin at the folder and the empty one
 * is the folder itself; ids of commits and blobs are compared, never read. An unknown commit holds nothing.
 */
export interface FolderGit {
  /** Whether there is a history at all; `start` makes one. */
  keeping(): Promise<boolean>
  start(): Promise<void>
  readiness(): Promise<Readiness>
  /** What differs from the last commit, new files included. */
  changes(): Promise<readonly WorkingChange[]>
  /** Commits these paths and nothing else; answers nothing where none of them has changed. */
  commit(paths: readonly string[], message: string): Promise<string | undefined>
  head(): Promise<string | undefined>
  /** The newest first. `skip` and `limit` count what `paths` and `grep` leave. */
  log(wanted: LogWanted): Promise<readonly Commit[]>
  treeAt(sha: string, within: string): Promise<readonly TreeRow[]>
  readAt(sha: string, paths: readonly string[]): Promise<readonly FileAtCommit[]>
  blobsAt(
    at: readonly { readonly sha: string; readonly path: string }[],
  ): Promise<readonly (string | undefined)[]>
  /** By blob id; unknown ones are left out. */
  texts(blobs: readonly string[]): Promise<Readonly<Record<string, string>>>
  /** The same in bytes. */
  sizes(blobs: readonly string[]): Promise<Readonly<Record<string, number>>>
  tags(): Promise<readonly Tag[]>
  tag(sha: string, name: string, message: string): Promise<TagOutcome>
}

/** Whether a path is the one asked for or lies below it. */
export const isUnder = (wanted: string, path: string): boolean =>
  wanted === '' || path === wanted || path.startsWith(`${wanted}/`)
