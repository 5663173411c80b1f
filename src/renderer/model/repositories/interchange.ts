import type { DiagramKind } from '../kinds/diagram.ts'
import type { DistinctPair } from '../people/distinctPairs.ts'
import type { FindRecorder } from '../people/recorder.ts'
import type { RegisterEntry } from '../people/registerEntry.ts'
import type { ImageEntry } from '../pictures/pictureEntry.ts'
import type { StoredScope } from '../scopes/scopeSummary.ts'
import type { CarriedDrawing, CarriedPicture } from './readScopes.ts'
import type { Repositories } from './repositories.ts'

/** Carries scopes from one place to another in a single file, which a password may seal. */
export interface Interchange {
  carryOut(from: Repositories, options?: CarryOptions): Promise<CarriedWorkingFile>
  /** Reads a file as if its top scope came to lie at the address. Nothing is written. */
  open(bytes: Uint8Array, at: string): Promise<OpenedWorkingFile | WorkingFileRefused>
  bringIn(into: Repositories, opened: OpenedWorkingFile, options?: BringInOptions): Promise<BroughtIn>
  /** Holds what landed to what the file said it carries. */
  check(opened: OpenedWorkingFile, read: ReadLanded): Promise<Arrival>
  isSealed(bytes: Uint8Array): Promise<boolean>
  sealBytes(plain: Uint8Array, password: string): Promise<Uint8Array>
  /** Nothing for another password or damaged bytes. */
  unsealBytes(sealed: Uint8Array, password: string): Promise<Uint8Array | undefined>
}

/** A whole scope on its way, with its pictures. */
export type CarriedScope = StoredScope & {
  readonly id?: string
  /** What its library lists; the pictures themselves are in `imageLibrary`. */
  readonly images?: readonly ImageEntry[]
  readonly imageLibrary?: readonly CarriedPicture[]
  readonly drawingPictures?: readonly CarriedDrawing[]
  /** The files that it holds and that do not travel with it. */
  readonly unread?: readonly string[]
  readonly unreadable?: readonly string[]
}

/** The register of people as it travels; what would be empty is absent. */
export interface CarriedPeople {
  readonly people?: readonly RegisterEntry[]
  readonly removed?: readonly string[]
  readonly distinct?: readonly DistinctPair[]
}

export interface CarryOptions {
  /** The scope to carry, with all below it; the organisation when absent. */
  readonly from?: string
  /** Scopes as they stand on the screen, in place of what is stored of them. */
  readonly held?: readonly CarriedScope[]
  /** For a copy that is not to say who people are. */
  readonly withoutNames?: boolean
  readonly recorder?: FindRecorder
}

export interface CarriedWorkingFile {
  readonly name: string
  readonly bytes: Uint8Array
  readonly mediaType: string
  /** The files that were left out, by their paths in the organisation's folder. */
  readonly without: readonly string[]
}

export interface OpenedWorkingFile extends CarriedPeople {
  readonly top: CarriedScope
  readonly rest: readonly CarriedScope[]
  /** The scopes of the file that did not read, by their paths below the top. */
  readonly unopened: readonly string[]
  /** What the file says it carries. */
  readonly account?: WorkingFileManifest
  /** Its register of people says more than could be read, and nothing but the file has that. */
  readonly peopleUnread?: true
}

export interface WorkingFileRefused {
  /** A text key. */
  readonly refused: string
}

export interface BringInOptions {
  /** Nobody had made anything there. Should somebody have since, nothing lands. */
  readonly untouched?: boolean
  /** The subject of the history entry that keeps what is written over. */
  readonly before?: string
  /** The subject of the history entry of what landed. */
  readonly subject?: string
  /** The top scope did not read and is put back whole. */
  readonly putBack?: { readonly subject: string }
}

export interface BroughtIn {
  /** What could not be read at the place and was kept beside the new files. */
  readonly setAside: readonly string[]
}

/** The scopes at the addresses, in their order; nothing for one that is not there or does not read. */
export type ReadLanded = (addresses: readonly string[]) => Promise<readonly (CarriedScope | undefined)[]>

export interface WorkingFileManifest {
  readonly type: string
  readonly version: 1
  /** Where the top scope lay, as the records of the file name it. Files of earlier versions do not say. */
  readonly top?: string
  readonly scopes: readonly ManifestScope[]
  readonly omitted?: readonly { readonly path: string; readonly files: readonly string[] }[]
}

export interface ManifestScope {
  /** Below the top scope. */
  readonly path: string
  readonly name: string
  readonly files: readonly ManifestFile[]
  readonly views: readonly ManifestView[]
  readonly counts: Readonly<Record<string, number>>
}

export interface ManifestFile {
  readonly path: string
  readonly bytes: number
  readonly sha256: string
}

export interface ManifestView {
  readonly id: string
  readonly name: string
  readonly kind: DiagramKind
  readonly members: number
  readonly lines: number
}

/** What came of a file, once it landed. */
export interface Arrival {
  /** The file itself said what it carries. */
  readonly accounted: boolean
  readonly scopes: readonly { readonly address: string; readonly name: string }[]
  readonly totals: { readonly scopes: number; readonly views: number; readonly parts: number }
  /** What did not arrive as it was sent. */
  readonly short?: Shortfall
}

interface Shortfall {
  readonly scopes: readonly ShortScope[]
  readonly omitted: readonly { readonly address: string; readonly parts: number }[]
  /** People did not read, or not all that the file says of them. */
  readonly people?: true
}

export interface ShortScope {
  readonly address: string
  readonly name: string
  readonly absent: boolean
  readonly views: readonly Pick<ManifestView, 'id' | 'name'>[]
  /** How many files are missing, and how many landed with other content. */
  readonly missing: number
  readonly changed: number
}
