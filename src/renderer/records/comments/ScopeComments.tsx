import { type ReactNode, useMemo } from 'react'

import { commentedName } from '#renderer/model/comments/commentable.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import type { ProviderParts } from '#renderer/shell/sources/providerParts.ts'

import { type CommentsAccess, CommentsProvider } from './commentsContext.ts'

interface CommentRights {
  /** The path of the open scope. */
  readonly scope: string
  /** Every part of the scope was read. */
  readonly isWhole: boolean
  /** What the source says of its readers. */
  readonly rights: ProviderParts['comments']
}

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

/** Whether somebody who may only read the scope may comment on its records. */
export function readersMayComment({ scope, isWhole, rights }: CommentRights): boolean {
  return isWhole && rights?.mayComment(scope) === true
}
