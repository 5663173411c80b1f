import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'

import { WorkspaceBar } from './bar/WorkspaceBar.tsx'
import { WorkspaceDialogs } from './dialogs/WorkspaceDialogs.tsx'
import { WorkspaceEditor } from './editor/WorkspaceEditor.tsx'
import { InScope } from './InScope.tsx'
import { WorkspacePages } from './pageHosts/WorkspacePages.tsx'

export interface ProjectWorkspaceProps {
  readonly project: ScopeSnapshot
}

/** The screen of one open scope. It lives for one opening, and its undo with it. */
export function ProjectWorkspace({ project }: ProjectWorkspaceProps) {
  return (
    <InScope project={project}>
      <WorkspaceBar />
      <WorkspaceEditor />
      <WorkspacePages />
      <WorkspaceDialogs />
    </InScope>
  )
}
