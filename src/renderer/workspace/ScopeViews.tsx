import type { ReactNode } from 'react'

import { ScopeComments } from '#renderer/records/comments/ScopeComments.tsx'
import { ScopePrinciples } from '#renderer/records/principles/ScopePrinciples.tsx'

import type { WorkspaceParts } from './workspaceParts.ts'

/** Gives all screens of the open scope what its records show and share. */
export function ScopeViews({ parts, children }: { parts: WorkspaceParts; children: ReactNode }) {
  const { project, source, tree, navigation, shell } = parts.props
  const { path: scope, unreadable = [] } = project
  return (
    <ScopeComments
      scope={scope}
      isWhole={unreadable.length === 0}
      rights={source.comments}
      makeId={shell.makeId}
    >
      <ScopePrinciples
        scope={scope}
        index={tree.index}
        listing={tree.scopes}
        today={shell.today}
        makeId={shell.makeId}
        go={({ scope: to, ...at }) => navigation.onOpenScope(to, at)}
      >
        {children}
      </ScopePrinciples>
    </ScopeComments>
  )
}
