import { type ReactNode, useMemo } from 'react'

import { commentedName } from '#renderer/model/comments/commentable.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { type CommentRights, readersMayComment } from './commentRights.ts'
import { type CommentsAccess, CommentsProvider } from './commentsContext.ts'

export interface ScopeCommentsProps extends CommentRights, Pick<CommentsAccess, 'pointed'> {
  makeId(prefix: string): string
  readonly children: ReactNode
}

/** Gives the screens of the open scope its comments. */
export function ScopeComments({ pointed, makeId, children, ...given }: ScopeCommentsProps) {
  const { scope, isWhole, rights } = given
  const { model, dispatch, indexed, readOnly } = useScopeSession()
  const latest = useLatest(makeId)
  const mayComment = !readOnly || readersMayComment({ scope, isWhole, rights })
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
      makeId: () => latest.current('cm'),
      now: () => new Date().toISOString(),
      pointed,
    }),
    [scope, comments, dispatch, mayComment, mayModerate, indexed, latest, pointed],
  )
  return <CommentsProvider value={access}>{children}</CommentsProvider>
}
