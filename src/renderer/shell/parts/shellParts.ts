import type { Command } from '#renderer/model/commands/command.ts'
import type { WriteRefusalStore } from '#renderer/model/refusedWrites/refusedWrites.ts'
import type { ListedScopes, ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import type { NewViewKind } from '#renderer/model/views/newViews.ts'

import type { AgentServerState } from '../agentServer/useAgentServer.ts'
import type { ScopeFolds } from '../folds/useScopeFolds.ts'
import type { FrameStore } from '../frame/frameStore.ts'
import type { ScopeAncestry } from '../navigation/useScopeAncestry.ts'
import type { PeopleRegister } from '../people/usePeopleRegister.ts'
import type { ProjectOrderChoice, SavedFilters } from '../preferences/useListPreferences.ts'
import type { SourceParts } from '../sources/useProviderParts.ts'
import type { OpenShell } from '../sources/useShell.ts'
import type { TreeFindings } from '../tree/useTreeFindings.ts'
import type { ShellTreeIndex } from '../tree/useTreeIndex.ts'
import type { AdoptScopes, CarryTree, WorkingFileSeams } from '../workingFiles/workingFileSeams.ts'
import type { AppProps } from './appProps.ts'
import type { ShareLink, ShellCommands } from './commands.ts'
import type { ShellMoves } from './moves.ts'
import type { SettingsApplied, SettingsLanded, SettingsPatch } from './scopeSettings.ts'
import type { ShellServices } from './useShellServices.ts'

/**
 * What every screen may ask for, made by the root of the app over the open shell. A subject that joins the shell adds
 * its line.
 */
export interface ShellParts {
  readonly agentServer: AgentServerState
  readonly ancestry: ScopeAncestry
  readonly commands: ShellCommands
  readonly copies: CopiesSaved
  readonly findings: TreeFindings
  /** Of the scope tree. */
  readonly folds: ScopeFolds
  /** The window's own, for plain functions. A screen asks `useFrameStore`: in a dialog it may have another. */
  readonly frame: FrameStore
  readonly moves: ShellMoves
  readonly order: ProjectOrderChoice
  readonly organisation: OrganisationListing & HomeActs
  readonly people: PeopleRegister
  /** What the start of the page handed in beside the shell. */
  readonly props: Omit<AppProps, keyof OpenShell>
  readonly provider: SourceParts
  /** What the source did not take, kept for another try. */
  readonly refusals: WriteRefusalStore
  readonly savedFilters: SavedFilters
  readonly services: ShellServices
  readonly share: ShareLink
  /** One day for all that stands on the screen. It goes on at midnight. */
  readonly todayDay: string
  readonly tree: ShellTreeIndex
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
  /** Nothing has asked for another listing since. */
  readonly listedNow: boolean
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
  /** The whole scopes, with their pictures; nothing for one that is not there or does not read. */
  readScopes(paths: readonly string[]): Promise<readonly (ScopeSnapshot | undefined)[]>
  /** Reads the organisation and its index again. */
  treeChanged(): void
}

/** One change to a scope that no session keeps. It is named by its id, since it may be moved before this is taken back. */
export interface HomeStep {
  readonly scope: string
  /** What it changed, in words. */
  readonly name: string
  /** What takes it back from the scope as it is by then; nothing where others have changed the same since. */
  back(now: ScopeSnapshot): readonly Command[] | undefined
}

/** What the home of the organisation does. What is absent it cannot do, and no menu offers it. */
export interface HomeActs {
  /** Asks, and then removes the scope. */
  askDelete?(scope: ScopeSummary): void
  /** Asks for a new scope under this one. */
  addUnder?(path: string): void
  /** Asks for a new landscape in the scope. */
  addBoard?(path: string): void
  /** Makes a view of that kind in the scope, and opens it. */
  open?(
    path: string,
    page: { readonly page: 'make'; readonly kind: NewViewKind; readonly name?: string },
  ): void
  /** Says these words once the name is written. */
  nameOrganisation?(name: string, said?: SettingsLanded['said']): void
  /** Answers once the change is written, or refused. */
  applySettings?(path: string, patch: SettingsPatch, landed?: SettingsLanded): Promise<SettingsApplied>
  /** Offers the way back from a change to a scope that is not open. */
  keepStep?(step: HomeStep): void
  /** The home itself has been read. */
  readonly ready?: boolean
  /** Anything beyond an unnamed, empty organisation. */
  readonly holdsWork?: boolean
}
