import { ScopeSessionContext } from '#renderer/session/useScopeSession.ts'

import { WorkspaceBar } from './bar/WorkspaceBar.tsx'
import { WorkspaceDialogs } from './dialogs/WorkspaceDialogs.tsx'
import { WorkspaceEditor } from './editor/WorkspaceEditor.tsx'
import { ScopeViews } from './ScopeViews.tsx'
import { useWorkspaceParts } from './useWorkspaceParts.ts'
import type { WorkspaceProps } from './workspaceParts.ts'

/** The screen of one open scope. It lives for one opening, and its undo with it. */
export function ProjectWorkspace(props: WorkspaceProps) {
  const parts = useWorkspaceParts(props)
  return (
    <ScopeSessionContext value={parts.session}>
      <ScopeViews parts={parts}>
        <WorkspaceBar parts={parts} />
        <WorkspaceEditor parts={parts} />
        <WorkspaceDialogs parts={parts} />
      </ScopeViews>
    </ScopeSessionContext>
  )
}
