import { createContext, use } from 'react'

import type { ShownDays } from '#renderer/diagram/editorShell/shownDay/useShownDays.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import type { WritesAcross } from '#renderer/session/acrossScopes/writesAcross.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import type { WorkspaceDocument } from '#renderer/session/saving/useWorkspaceDocument.ts'
import type { ScopeWriter } from '#renderer/session/scopeWrites/scopeWriter.ts'

import type { ChartChoice } from './actions/useChartChoice.ts'
import type { DiagramActions } from './actions/useDiagramActions.ts'
import type { DrawingActions } from './actions/useDrawing.ts'
import type { ScopeGestures } from './actions/useGestures.ts'
import type { Library } from './actions/useLibrary.ts'
import type { PlanAlong } from './actions/usePlans.ts'
import type { RendererView } from './agentView/rendererView.ts'
import type { WorkspaceFiles } from './files/useWorkspaceFiles.ts'
import type { PageOpeners } from './openPages/usePageOpeners.ts'
import type { WorkspaceRequests } from './openPages/useWorkspaceRequests.ts'
import type { WorkspaceOwnership } from './ownership/useWorkspaceOwnership.ts'
import type { useShowElement } from './readings/useShowElement.ts'

/** What the screen of an open scope adds to the shell, made anew on every drawing of it. */
export interface WorkspaceParts extends WritesAcross {
  /** As it was opened. */
  readonly project: ScopeSnapshot
  /** Hides what the session would refuse. */
  readonly readOnly: boolean
  /** Parts of the scope did not read, and the person may put them back. */
  readonly recovering: boolean
  readonly session: ModelSession
  readonly writer: ScopeWriter
  readonly files: WorkspaceFiles['files']
  readonly gestures: ScopeGestures
  readonly pickers: WorkspaceFiles['pickers']
  readonly document: WorkspaceDocument
  /** The names of others who have the scope open. */
  readonly alsoHere: readonly string[]
  /** The decisions of the scopes above, the nearest scope first. */
  readonly ancestorRecords: readonly Decision[]
  readonly chartChoice: ChartChoice
  readonly diagrams: DiagramActions
  readonly drawings: DrawingActions
  readonly library: Library
  readonly pages: PageOpeners
  readonly planAlong: PlanAlong
  readonly requests: WorkspaceRequests
  readonly ownership: WorkspaceOwnership
  readonly renderer: RendererView
  readonly showElement: ReturnType<typeof useShowElement>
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
