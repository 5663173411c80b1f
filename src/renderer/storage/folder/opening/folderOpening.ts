import type { CarriedPeople } from '#renderer/model/repositories/interchange.ts'

import type { FolderGit, HostHistory } from '../git/folderGit.ts'
import type { DirectoryHandleLike, FileData, HandleStamp } from '../handles/directoryHandle.ts'
import type { FileChange, HostFiles } from '../handles/hostFiles.ts'

/** A folder that a person chose, with all that is kept beside it and never in it. */
export interface FolderOpening {
  readonly handle: DirectoryHandleLike
  readonly name: string
  /** The path on disk; in a tab only the folder's name, which two folders may share. */
  readonly root: string
  /** In a tab with a database: tells this folder from every other one. */
  folderKey?(): Promise<string>
  /** On the desktop: the host's files, through which changes by others are heard. */
  readonly channel?: FolderChannel
  readonly git?: FolderGit
  readonly sync?: FolderSync
  /** The text that says where the history is kept. */
  readonly historyNoteKey?: string
  readonly steps?: LocalStore<FolderSteps>
  readonly places?: LocalStore<FolderPlaces>
  readonly stamps?: LocalStore<FolderStamps>
  readonly landing?: LandingStore
  readonly person?: PersonStore
  /** The person has chosen it just now; it was not only opened again. */
  readonly chosen?: boolean
}

export interface FolderChannel {
  readonly files: HostFiles
  /** Whether a change that the host reports is this page's own. */
  ours(change: FileChange): Promise<boolean>
}

export type SyncOutcome = Awaited<ReturnType<HostHistory['pull']>>

export interface FolderSync {
  available(): Promise<boolean>
  keeping(): Promise<boolean>
  pull(): Promise<SyncOutcome>
  push(): Promise<SyncOutcome>
  resolve(side: 'theirs' | 'ours'): Promise<SyncOutcome>
  /** Answers false where there was nothing to record. */
  record(subject: string): Promise<boolean>
  /** Keeps what belongs to this machine out of the history. */
  keepOut(): Promise<void>
}

/** One value that this machine remembers of a folder. */
export interface LocalStore<Value> {
  read(): Promise<Value | undefined>
  write(value: Value): Promise<void>
}

export interface BegunFile {
  /** From the organisation's folder. */
  readonly path: string
  /** The print of what stood there before; nothing for a new file. */
  readonly before?: string
}

/** A scope on its way to a place where nothing was, with the addresses of those that name it. */
export interface BegunMove {
  readonly from: string
  readonly to: string
  readonly naming: readonly string[]
}

/** Files that are landing now. It outlives a page that stops among them. */
export interface BegunLanding {
  readonly writes: readonly (BegunFile & { readonly data: FileData })[]
  readonly removals: readonly BegunFile[]
  readonly people?: CarriedPeople
  readonly move?: BegunMove
}

export type LandingStore = LocalStore<BegunLanding | undefined>

/** By step id; `expected` stands while the step's write has not been seen to land. */
export type FolderSteps = Readonly<
  Record<string, readonly [scope: string, at: number, expected?: string | undefined]>
>

/** By a scope's identity: the address where it was last found. */
export type FolderPlaces = Readonly<Record<string, string>>

/** By the scope's address, a NUL character and the picture's file: what the file was found to be. */
export type FolderStamps = Readonly<Record<string, StampedPicture>>

export interface StampedPicture extends HandleStamp {
  readonly contentAddress: string
  readonly width: number
  readonly height: number
}

/** What a person prefers for one folder. */
export interface PersonStore {
  read(): Promise<Readonly<Record<string, unknown>>>
  write(settings: Readonly<Record<string, unknown>>): Promise<void>
}
