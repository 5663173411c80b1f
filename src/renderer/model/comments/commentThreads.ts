import { byId } from '#shared/order.ts'

import type { Command } from '../commands/command.ts'
import type { Comment } from '../kinds/comment.ts'
import type { RecordReference } from '../kinds/recordReference.ts'
import { grouped } from '../lists/grouped.ts'
import { isAbout, isRemoved } from './commentable.ts'

export interface ThreadEntry {
  readonly comment: Comment
  readonly replies: readonly Comment[]
}

/** The thread of a record. A reply whose comment is gone stands by itself, and takes no replies. */
export function threadOf(comments: readonly Comment[], about: RecordReference): readonly ThreadEntry[] {
  const thread = comments.filter((comment) => isAbout(comment, about))
  const answered = new Set(thread.filter(({ replyTo }) => replyTo === undefined).map(({ id }) => id))
  const isReply = ({ replyTo }: Comment) => replyTo !== undefined && answered.has(replyTo)
  const replies = grouped(thread.filter(isReply), ({ replyTo = '' }) => [replyTo])
  return thread
    .filter((comment) => !isReply(comment))
    .map((comment) => ({ comment, replies: replies.get(comment.id) ?? [] }))
}

/** How many comments about a record can still be read. */
export function commentCount(comments: readonly Comment[], about: RecordReference): number {
  return comments.filter((comment) => isAbout(comment, about) && !isRemoved(comment)).length
}

/** The id of the comment that an answer to this one goes under. */
export function replyTarget(comments: readonly Comment[], id: string): string | undefined {
  const comment = comments.find((each) => each.id === id)
  return comment && (comment.replyTo ?? comment.id)
}

/** The newest first. */
export function newestComments(comments: readonly Comment[], count: number): readonly Comment[] {
  return comments.toSorted((one, other) => byId(other.at, one.at)).slice(0, count)
}

/** Whether a command changes nothing but comments, so that a reader of the scope may make it. */
export function onlyComments({ type, commands }: Command): boolean {
  if (type !== 'transaction') return type.startsWith('comment.')
  return Array.isArray(commands) && commands.length > 0 && (commands as Command[]).every(onlyComments)
}
