import { createContext, use } from 'react'

import type { ShownDays } from '#renderer/diagram/editorShell/shownDay/useShownDays.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import type { WorkspaceDocument } from '#renderer/session/saving/useWorkspaceDocument.ts'
import type { ScopeWriter } from '#renderer/session/scopeWrites/scopeWriter.ts'

import type { DiagramActions } from './actions/useDiagramActions.ts'
import type { RendererView } from './agentView/useRendererView.ts'
import type { WorkspaceFiles } from './files/useWorkspaceFiles.ts'
import type { WorkspaceRequests } from './openPages/useWorkspaceRequests.ts'
import type { WorkspaceOwnership } from './ownership/useWorkspaceOwnership.ts'

/** What the screen of an open scope adds to the shell, made anew on every drawing of it. */
export interface WorkspaceParts {
  /** As it was opened. */
  readonly project: ScopeSnapshot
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

export const WorkspaceContext = createContext<WorkspaceParts | undefined>(undefined)

/** For the parts of the open scope's screen and the pages over it. */
export function useWorkspace(): WorkspaceParts {
  const parts = use(WorkspaceContext)
  if (!parts) throw new Error('no open scope is around this part of the screen')
  return parts
}
