import { type Command, partsOf } from '#renderer/model/commands/command.ts'
import { onlyComments } from '#renderer/model/comments/commentThreads.ts'
import type { Comment } from '#renderer/model/kinds/comment.ts'
import { registerOf, resolvePerson } from '#renderer/model/people/registerEntry.ts'
import type { PeopleRepository } from '#renderer/model/repositories/peopleRepository.ts'
import type { HostedPerson } from '#shared/protocol/frames.ts'

/**
 * Whether somebody writes comments under another name. Whoever may change the scope also carries those of others
 * along and puts them back, and these keep their names.
 */
export async function signsForOthers(
  { person: me }: HostedPerson,
  commands: readonly Command[],
  mayCarry: boolean,
  people: PeopleRepository,
): Promise<boolean> {
  const written = commands
    .filter(onlyComments)
    .flatMap(partsOf)
    .filter(({ type }) => type === 'comment.add' || (type === 'comment.put' && !mayCarry))
  if (written.length === 0) return false

  const register = registerOf((await people.list()).people)
  const standing = (id = '') => resolvePerson(id, register)?.id
  const mine = standing(me)
  return written.some(({ comment }) => !mine || standing((comment as Partial<Comment>).by?.person) !== mine)
}
