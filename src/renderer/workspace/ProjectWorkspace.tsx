import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { ScopeComments } from '#renderer/records/comments/ScopeComments.tsx'
import { ScopePrinciples } from '#renderer/records/principles/ScopePrinciples.tsx'
import { ScopeSessionContext } from '#renderer/session/useScopeSession.ts'

import { WorkspaceBar } from './bar/WorkspaceBar.tsx'
import { WorkspaceDialogs } from './dialogs/WorkspaceDialogs.tsx'
import { WorkspaceEditor } from './editor/WorkspaceEditor.tsx'
import { WorkspacePages } from './pageHosts/WorkspacePages.tsx'
import { useWorkspaceParts } from './useWorkspaceParts.ts'
import { WorkspaceContext } from './workspaceParts.ts'

export interface ProjectWorkspaceProps {
  readonly project: ScopeSnapshot
}

/** The screen of one open scope. It lives for one opening, and its undo with it. */
export function ProjectWorkspace({ project }: ProjectWorkspaceProps) {
  const parts = useWorkspaceParts(project)
  return (
    <ScopeSessionContext value={parts.session}>
      <WorkspaceContext value={parts}>
        <ScopeComments project={project}>
          <ScopePrinciples scope={project.path}>
            <WorkspaceBar />
            <WorkspaceEditor />
            <WorkspacePages />
            <WorkspaceDialogs />
          </ScopePrinciples>
        </ScopeComments>
      </WorkspaceContext>
    </ScopeSessionContext>
  )
}
