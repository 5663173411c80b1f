import type { ReactNode } from 'react'

import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { ScopeComments } from '#renderer/records/comments/ScopeComments.tsx'
import { ScopePrinciples } from '#renderer/records/principles/ScopePrinciples.tsx'
import { WritesAcrossContext } from '#renderer/session/acrossScopes/writesAcross.ts'
import { ScopeSessionContext } from '#renderer/session/useScopeSession.ts'
import { useFrame, useFrameStore } from '#renderer/shell/frame/usePlace.ts'

import { ScopeTexts } from './overScope/ScopeTexts.tsx'
import { useWorkspaceParts } from './useWorkspaceParts.ts'
import { WorkspaceContext } from './workspaceParts.ts'

export interface InScopeProps {
  readonly project: ScopeSnapshot
  readonly children: ReactNode
}

/** Opens a scope for the screens in it, with all that they may ask for. */
export function InScope({ project, children }: InScopeProps) {
  const parts = useWorkspaceParts(project)
  const pointed = useFrame(useFrameStore(), 'pointed')
  return (
    <ScopeSessionContext value={parts.session}>
      <WritesAcrossContext value={parts}>
        <WorkspaceContext value={parts}>
          <ScopeComments project={project} pointed={pointed}>
            <ScopePrinciples scope={project.path}>
              <ScopeTexts>{children}</ScopeTexts>
            </ScopePrinciples>
          </ScopeComments>
        </WorkspaceContext>
      </WritesAcrossContext>
    </ScopeSessionContext>
  )
}
