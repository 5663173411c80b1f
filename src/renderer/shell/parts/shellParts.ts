import type { WriteRefusalStore } from '#renderer/model/refusedWrites/refusedWrites.ts'
import type { ListedScopes, ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'

import type { FrameStore } from '../frame/frameStore.ts'
import type { ScopeAncestry } from '../navigation/useScopeAncestry.ts'
import type { PeopleRegister } from '../people/usePeopleRegister.ts'
import type { ProjectOrderChoice, SavedFilters } from '../preferences/useListPreferences.ts'
import type { SourceDescriptor } from '../sources/providerParts.ts'
import type { HostParts } from '../sources/shell.ts'
import type { SourceParts } from '../sources/useProviderParts.ts'
import type { TreeFindings } from '../tree/useTreeFindings.ts'
import type { ShellTreeIndex } from '../tree/useTreeIndex.ts'
import type { AdoptScopes, CarryTree, WorkingFileSeams } from '../workingFiles/workingFileSeams.ts'
import type { AppProps, HostProps } from './appProps.ts'
import type { ShareLink, ShellCommands } from './commands.ts'
import type { ShellMoves } from './moves.ts'
import type { ShellServices } from './useShellServices.ts'

/** What every screen is handed, made once for each source. A subject that joins the shell adds its line. */
export interface ShellParts {
  readonly ancestry: ScopeAncestry
  readonly commands: ShellCommands
  readonly copies: CopiesSaved
  readonly findings: TreeFindings
  readonly frame: FrameStore
  readonly host: HostProps
  /** The host draws the application's menu. */
  readonly hostMenu: boolean
  readonly moves: ShellMoves
  readonly order: ProjectOrderChoice
  readonly organisation: OrganisationListing
  readonly people: PeopleRegister
  readonly props: AppProps
  readonly provider: SourceParts
  /** What the source did not take, held for another try. */
  readonly refusals: WriteRefusalStore
  readonly savedFilters: SavedFilters
  readonly services: ShellServices
  readonly share: ShareLink
  readonly source: SourceDescriptor
  /** Read once, so that one day holds for all that stands on the screen. */
  readonly todayDay: string
  readonly tree: ShellTreeIndex
  readonly windowChrome: HostParts['windowChrome']
  readonly workingFiles: WorkingFileSeams
  /** Whether a scope may be changed. */
  writable(path: string): boolean
  readonly writes: TreeWrites
}

/** The organisation as it was last listed. */
export interface OrganisationListing {
  /** "Not listed" before the first listing and after one that failed. */
  readonly tree: ListedScopes
  /** A listing has come back, well or not. */
  readonly listed: boolean
  readonly listFailed: boolean
}

/** When a working file was last saved while this source was open. */
export interface CopiesSaved {
  /** ISO time. */
  readonly last?: string
  note(): void
}

export interface TreeWrites {
  readonly adoptScopes: AdoptScopes
  readonly carryOut: CarryTree
  /** The whole scope, with its pictures. */
  readScope(path: string): Promise<ScopeSnapshot | undefined>
  /** Reads the organisation and its index again. */
  treeChanged(): void
}
