import { COMMENTABLE_KINDS, isCommentable } from '#renderer/model/comments/commentable.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import { recordAbout } from '../writes/recordAbout.ts'

type About = CallArguments<'comments.list'>['about']

/** The record that a comment is about, also where it is named by its label. */
export function aboutArgument(about: About, model: Model): RecordReference | AgentRefusal {
  const { kind, id: said } = about ?? {}
  if (!isCommentable(kind)) {
    return refused(
      'command.notCommentable',
      `${kind ?? 'no kind'}: comments are on ${COMMENTABLE_KINDS.join(', ')}`,
    )
  }
  const id = recordAbout(kind, said ?? '', model)
  if (id === undefined) return refused('command.unknownRecord', `${kind} ${said} is not in this scope`)
  return typeof id === 'string' ? { kind, id } : id
}
