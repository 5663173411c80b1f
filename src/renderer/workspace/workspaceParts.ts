import type { ShownDays } from '#renderer/diagram/editorShell/shownDay/useShownDays.ts'
import type { HostControls } from '#renderer/host/hostControls.ts'
import type { CrashControls } from '#renderer/kit/errors/ErrorBoundary.tsx'
import type { ReadLanded } from '#renderer/model/repositories/interchange.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import type { WorkspaceDocument } from '#renderer/session/saving/useWorkspaceDocument.ts'
import type { ScopeWriter } from '#renderer/session/scopeWrites/scopeWriter.ts'
import type { ScopeAncestry } from '#renderer/shell/navigation/useScopeAncestry.ts'
import type { ProblemOffer } from '#renderer/shell/notices/problemOffer.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import type { AppProps, HostProps, ProviderProps } from '#renderer/shell/parts/appProps.ts'
import type { CommandBus } from '#renderer/shell/parts/commands.ts'
import type { EditorPreferences } from '#renderer/shell/preferences/editorPreferences.ts'
import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'
import type { Diagnostics } from '#renderer/shell/sources/shell.ts'
import type {
  AdoptScopes,
  CarryTree,
  WorkingFileSeams,
} from '#renderer/shell/workingFiles/workingFileSeams.ts'
import type { Place } from '#shared/places/place.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import type { DiagramActions } from './actions/useDiagramActions.ts'
import type { RendererView } from './agentView/useRendererView.ts'
import type { WorkspaceFiles } from './files/useWorkspaceFiles.ts'
import type { WorkspaceRequests } from './openPages/useWorkspaceRequests.ts'
import type { WorkspaceOwnership } from './ownership/useWorkspaceOwnership.ts'

/** What the app hands to the screen of one open scope. A part that cannot act here is absent. */
export interface WorkspaceProps {
  readonly project: ScopeSnapshot
  readonly source: WorkspaceSource
  readonly tree: WorkspaceTree
  readonly navigation: WorkspaceNavigation
  readonly files: WorkingFileSeams
  readonly host: WorkspaceHost
  readonly shell: WorkspaceShell
  readonly preferences: {
    readonly initial: unknown
    onChange(preferences: EditorPreferences): void
  }
}

type OrAbsent<Given> = { readonly [Field in keyof Given]?: Given[Field] | undefined }

interface WorkspaceSource extends OrAbsent<
  Pick<ProviderProps, 'comments' | 'onWork' | 'pendingSteps' | 'recentActivity' | 'status' | 'writeAfterMs'>
> {
  readonly repositories: Repositories
  /** Absent where nothing tells of changes. */
  readonly watch?: ((changed: () => void) => () => void) | undefined
  readonly readOnly: boolean
  readonly onSession?: ((session: ScopeSession) => () => void) | undefined
  /** The source's own words for a scope that did not read whole. */
  readonly unreadableKey?: string | undefined
  /** The source sends each step itself. */
  readonly publishesSteps: boolean
  onResult(landed: boolean, cause?: unknown): void
}

interface WorkspaceTree extends Pick<ScopeAncestry, 'ancestorDecisions' | 'groupClient' | 'groupName'> {
  readonly index: TreeIndex
  /** Whether the index has been read. */
  readonly indexAnswered: boolean
  readonly scopes: ScopeSummary
  readonly carryOut: CarryTree
  readonly onAdoptScopes: AdoptScopes
  /** The whole scope at a path, with its pictures. */
  readonly readScope: ReadLanded
  /** Has the organisation and its index read again. */
  onChanged(): void
}

interface WorkspaceNavigation {
  onGoHome(path: string): void
  /** Leaves for another scope. */
  onOpenScope(path: string, at?: Partial<Place>): void
  onReload(): void
}

interface WorkspaceHost {
  commands: CommandBus['on']
  readonly controls: Pick<HostControls, 'editInField'>
  readonly diagnostics: Pick<Diagnostics, 'report'>
  readonly crash: CrashControls
  /** An editor is up that has an undo of its own. */
  ownWork(): boolean
  readonly hostMenu: boolean
  onUnsavedWork?: HostProps['onUnsavedWork']
}

interface WorkspaceShell extends Pick<AppProps, 'makeId'> {
  readonly today: string
  readonly s: Translate
  readonly language: Language
  readonly notify: Notify
  readonly problem?: ProblemOffer | undefined
}

/** Made on every drawing of an open scope, and handed whole to each part of its screen. */
export interface WorkspaceParts {
  readonly props: WorkspaceProps
  /** Hides what the session would refuse. */
  readonly readOnly: boolean
  /** Parts of the scope did not read, and the person may put them back. */
  readonly recovering: boolean
  readonly session: ModelSession
  readonly writer: ScopeWriter
  readonly files: WorkspaceFiles['files']
  readonly pickers: WorkspaceFiles['pickers']
  readonly document: WorkspaceDocument
  /** The names of others who have the scope open. */
  readonly alsoHere: readonly string[]
  readonly diagrams: DiagramActions
  readonly requests: WorkspaceRequests
  readonly ownership: WorkspaceOwnership
  readonly renderer: RendererView
  /** The days on which views are looked at. */
  readonly viewing: ShownDays
  /** Steps may be taken back: the scope may be changed, and is not looked at on another day. */
  readonly takesSteps: boolean
}
