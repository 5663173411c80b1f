import type { ActivityLine } from '../history/activityLine.ts'
import type { RecordReference } from '../kinds/recordReference.ts'
import type { ImageEntry } from '../pictures/pictureEntry.ts'
import type { ScopeContent } from '../scopes/scopeContent.ts'
import type { ScopeSaying } from '../scopes/scopeSummary.ts'
import type { IndexedModel } from './indexedModel.ts'
import type { CarriedPeople } from './interchange.ts'
import type { PeopleRepository } from './peopleRepository.ts'
import type { NewScope, ScopeWork } from './scopeWork.ts'

/** Where an organisation's work is kept, whatever keeps it: this browser, memory, a folder or a server. */
export interface Repositories {
  readonly scopes: ScopeRepository
  readonly index: IndexRepository
  readonly history: HistoryRepository
  readonly images: ImageRepository
  readonly settings: SettingsRepository
  readonly people: PeopleRepository
}

/** All that the reading and landing of whole scopes takes. */
export type ScopesAndImages = Pick<Repositories, 'images' | 'scopes'>

/** A write that was not made, and why. Nothing of it was written. */
export interface Refused {
  readonly refused: string
  readonly scope?: string
  readonly stepId?: string
}

/** What becomes of a write whose scope has moved on since it was read. */
export interface ApplyHow {
  /** The caller makes the work anew right away, so that there is nothing to keep for another try. */
  readonly triesAnew: boolean
  /** Makes the work anew for another try; answers whether anything landed. */
  anew(): Promise<boolean>
}

export interface CreateHow {
  readonly awaitsWork?: boolean
}

export interface ScopeRepository {
  readonly id: string
  tree(): Promise<ScopeTree>
  state(scope: string): Promise<ScopeState | undefined>
  /**
   * Lands all of the work or nothing. Work sent again lands once. Where the work names `people` who are yet to be
   * brought in, a source may do so with it: a stop in between would leave the scopes without them.
   */
  apply(work: readonly ScopeWork[], how?: ApplyHow, people?: CarriedPeople): Promise<Applied | Refused>
  /**
   * Makes the missing scopes above the address too. One that awaits work may come to stand with that, and not before: a
   * stop in between then leaves no empty scope.
   */
  create(
    address: string,
    scope: NewScope,
    how?: CreateHow,
  ): Promise<{ readonly id: string; readonly revision: string } | Refused>
  /**
   * Moves a scope with all below it. References to the old addresses are carried by `moveScope`, which says which
   * scopes hold some: a source may then do so together with the move.
   */
  move(
    scope: string,
    to: string,
    expects?: string,
    naming?: readonly string[],
  ): Promise<{ readonly revision: string } | Refused>
  /** Removes a scope with all below it. One that is not there needs no removing. */
  remove(
    scope: string,
    expects?: string,
    options?: { readonly leafOnly?: boolean },
  ): Promise<{ readonly removed: readonly string[] } | Refused>
  /** Waits until what the open scope has under way has been answered, where the source sends it step by step. */
  settle?(address: string): Promise<void>
}

export interface Applied {
  /** The revision that the scope of each piece of work now has, in the order of the work. */
  readonly revisions: readonly string[]
  /** What a folder could not read and has kept beside the new files. */
  readonly setAside?: readonly string[]
}

export interface ScopeTree {
  readonly revision: string
  readonly root: ScopeNode
  /** The addresses of scopes that are there and would not read. */
  readonly unreadable?: readonly string[]
}

export interface ScopeNode extends ScopeSaying {
  readonly id: string
  readonly address: string
  /** The id of the scope above. */
  readonly parent?: string
  readonly unnamed?: true
  readonly personal?: boolean
  readonly updatedAt?: string
  readonly children: readonly ScopeNode[]
}

export interface ScopeState extends ScopeContent {
  readonly id: string
  readonly address: string
  /** New on every write; compared for equality only. */
  readonly revision: string
  readonly updatedAt?: string
  /** Why parts of the scope did not read. Such a scope takes no ordinary change, which would lose them. */
  readonly unreadable?: readonly string[]
  /** A later version of the app wrote it. */
  readonly later?: true
}

/** Tells of every scope at once what other scopes, checks and agents read of it. */
export interface IndexRepository {
  readonly id: string
  read(): Promise<{ readonly revision: string; readonly scopes: readonly IndexedScope[] }>
  /** What changed since a revision; nothing where that can no longer be told, and all is to be read again. */
  since(revision: string): Promise<IndexChanges | undefined>
}

export interface IndexedScope {
  readonly id: string
  readonly address: string
  readonly unitTypeId?: string
  readonly model: IndexedModel
}

export interface IndexChanges {
  readonly revision: string
  readonly changed: readonly IndexedScope[]
  readonly removed: readonly string[]
}

export interface HistoryRepository {
  readonly id: string
  /** Closes what is open of the wanted scopes, or of all, into entries; answers these, the newest first. */
  record(wanted: RecordWanted): Promise<readonly HistoryEntry[]>
  entries(wanted: EntriesWanted): Promise<HistoryPage>
  stateAt(scope: string, entry: string): Promise<ScopeState | undefined>
  /** What an entry kept of a scope that did not read, as it was found. */
  unreadAt?(scope: string, entry: string): Promise<UnreadContent | undefined>
  label(scope: string, entry: string, name: string): Promise<Labelled>
  /** Every move since an entry, the newest first, where the source finds them without its other entries. */
  movesSince?(scope: string, entry: string): Promise<readonly Moved[]>
}

export type Moved = NonNullable<HistoryEntry['moved']>

export interface RecordWanted {
  readonly scopes?: readonly string[]
  readonly subject?: string
}

export interface EntriesWanted {
  readonly scopes: readonly string[]
  /** Only the entries that changed this record. */
  readonly record?: RecordReference
  readonly limit?: number
  /** The `next` of the page before. */
  readonly after?: string
}

export interface HistoryPage {
  /** The newest first. */
  readonly entries: readonly HistoryEntry[]
  readonly next?: string
}

export interface HistoryEntry {
  readonly id: string
  readonly scope: string
  /** Milliseconds: when the latest change that it covers was made. */
  readonly at: number
  readonly by: string
  readonly subject?: string
  readonly labels: readonly string[]
  readonly moved?: { readonly from: string; readonly to: string }
  readonly records?: readonly RecordReference[]
  readonly unread?: true
  /** The agent through which the change came. */
  readonly via?: string
  readonly summaries?: readonly ActivityLine[]
}

export interface UnreadContent {
  readonly text: string
  readonly mediaType: string
  readonly extension: string
}

/** "unnamed": the name holds no letter or digit. "exists": the scope has that label already. */
export type Labelled = 'done' | 'gone' | 'unnamed' | 'exists'

export interface ImageRepository {
  readonly id: string
  /** Keeps the bytes. The picture joins the library with a step that names them. */
  put(scope: string, name: string, bytes: Uint8Array): Promise<{ readonly contentAddress: string } | Refused>
  list(
    scope: string,
    folder: string,
  ): Promise<{ readonly images: readonly ImageEntry[]; readonly imageFolders: readonly string[] }>
  find(scope: string, name: string): Promise<ImageEntry | undefined>
  bytes(scope: string, name: string): Promise<PictureBytes | undefined>
  bytesAt(scope: string, contentAddress: string): Promise<PictureBytes | undefined>
}

export interface PictureBytes {
  readonly mediaType: string
  readonly bytes: Uint8Array
}

export interface SettingsRepository {
  readonly id: string
  read(of: SettingsOwner): Promise<Settings>
  /** A null takes a key away, a record is merged into the one it meets, anything else replaces. */
  write(of: SettingsOwner, patch: Settings): Promise<Settings>
}

export type SettingsOwner =
  | { readonly of: 'organisation' | 'person' }
  | { readonly of: 'scope'; readonly scope: string }

export type Settings = Readonly<Record<string, unknown>>
