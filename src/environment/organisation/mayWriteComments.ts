import { type Command, partsOf } from '#renderer/model/commands/command.ts'
import { onlyComments } from '#renderer/model/comments/commentThreads.ts'
import type { Comment } from '#renderer/model/kinds/comment.ts'
import type { PickedPerson } from '#renderer/model/kinds/personReference.ts'
import { registerOf, resolvePerson } from '#renderer/model/people/registerEntry.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import type { HostedPerson } from '#shared/protocol/frames.ts'
import { roleAt } from '#shared/protocol/grants.ts'

import { mayChange } from './practiceScopes.ts'

/** Where comments are written. */
interface CommentedScope {
  readonly address: string
  /** Those that stand there. */
  comments(): Promise<readonly Comment[]>
  readonly people: Repositories['people']
}

/**
 * Whether these comments are somebody's to write. People sign their own name and edit only what they wrote; an
 * administrator also removes what others did. Whoever may change the scope also carries comments along and puts them
 * back, and these keep their names.
 */
export async function mayWriteComments(
  by: HostedPerson,
  commands: readonly Command[],
  { address, comments, people }: CommentedScope,
): Promise<boolean> {
  const parts = commands.filter(onlyComments).flatMap(partsOf)
  if (parts.length === 0) return true

  const register = registerOf((await people.list()).people)
  const standing = (id = '') => resolvePerson(id, register)?.id
  const me = standing(by.person)
  const isMe = (person?: PickedPerson) => me !== undefined && standing(person?.person) === me
  const held = new Map((await comments()).map((comment) => [comment.id, comment]))
  const mayCarry = mayChange(by, address)
  const role = by.grants ? roleAt(by.grants, address) : by.role

  return parts.every(({ type, ...said }) => {
    const { id, comment, removed } = said as Partial<{
      id: string
      comment: Comment
      removed: Comment['removed']
    }>
    if (type === 'comment.add') return isMe(comment?.by)
    const there = held.get(comment?.id ?? id ?? '')
    const isOwn = !there || isMe(there.by)
    if (type === 'comment.update') return isOwn
    if (type === 'comment.remove') return isMe(removed?.by) && (isOwn || role === 'administrator')
    return mayCarry || (isOwn && (!comment || isMe(comment.by)))
  })
}
