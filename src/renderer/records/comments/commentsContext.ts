import { createContext, use } from 'react'

import type { Command } from '#renderer/model/commands/command.ts'
import { isAbout } from '#renderer/model/comments/commentable.ts'
import type { Comment } from '#renderer/model/kinds/comment.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'

/** The comments of the open scope, as its screens read and write them. */
export interface CommentsAccess {
  /** The path of the scope. */
  readonly scope: string
  readonly comments: readonly Comment[]
  /** Answers whether the change landed. */
  dispatch(command: Command): boolean
  readonly mayComment: boolean
  /** May remove what others wrote. */
  readonly mayModerate: boolean
  /** What people call a record of the scope. */
  nameOf(record: RecordReference): string
  makeId(): string
  /** ISO time. */
  now(): string
  /** The comment to be shown to the person; each request is a record of its own. */
  readonly pointed?: { readonly id: string } | undefined
}

const CommentsContext = createContext<CommentsAccess | undefined>(undefined)

export const CommentsProvider = CommentsContext.Provider

/** Nothing where records are not commented. */
export function useComments(): CommentsAccess | undefined {
  return use(CommentsContext)
}

/** The id of the comment to be shown, where that is about the record. */
export function pointedOn(
  access: Pick<CommentsAccess, 'comments' | 'pointed'> | undefined,
  about: RecordReference,
): string | undefined {
  return access?.comments.find((comment) => comment.id === access.pointed?.id && isAbout(comment, about))?.id
}
