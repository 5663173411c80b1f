import { type ReactNode, useMemo } from 'react'

import { commentedName } from '#renderer/model/comments/commentable.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { type CommentsAccess, CommentsProvider } from './commentsContext.ts'
import { readersMayComment } from './readersMayComment.ts'

interface ScopeCommentsProps extends Pick<CommentsAccess, 'pointed'> {
  /** The open scope, as it was opened. */
  readonly project: Pick<ScopeSnapshot, 'path' | 'unreadable'>
  readonly children: ReactNode
}

/** Gives the screens of the open scope its comments. */
export function ScopeComments({ project, pointed, children }: ScopeCommentsProps) {
  const { path: scope } = project
  const { model, dispatch, indexed, readOnly } = useScopeSession()
  const { makeId } = useParts().props
  const { comments: rights } = useShell()
  const mayComment = !readOnly || readersMayComment(project, rights)
  const mayModerate = mayComment && (rights ? rights.mayModerate(scope) : !readOnly)
  const { comments } = model

  const access = useMemo<CommentsAccess>(
    () => ({
      scope,
      comments: comments ?? [],
      dispatch: (command) => dispatch(command) !== undefined,
      mayComment,
      mayModerate,
      nameOf: (record) => commentedName(indexed(), record),
      makeId: () => makeId('cm'),
      now: () => new Date().toISOString(),
      pointed,
    }),
    [scope, comments, dispatch, mayComment, mayModerate, indexed, makeId, pointed],
  )
  return <CommentsProvider value={access}>{children}</CommentsProvider>
}
