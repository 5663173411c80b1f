import type { CommentableKind } from '#renderer/model/comments/commentable.ts'
import { commentCount } from '#renderer/model/comments/commentThreads.ts'
import { commentList, type Model } from '#renderer/model/kinds/workingModel.ts'
import type { AgentAnswer } from '#shared/agentTools/agentAnswer.ts'
import type { ToolName } from '#shared/agentTools/toolNames.ts'

import { jsonIn, withFields } from '../calls/jsonAnswer.ts'

/** The tools that answer one record. */
const READS: { readonly [Name in ToolName]?: CommentableKind } = {
  'cause.read': 'cause',
  'decision.read': 'decision',
  'element.describe': 'element',
  'experiment.read': 'experiment',
  'observation.read': 'observation',
  'plan.read': 'transition',
  'solution.read': 'solution',
}
const KINDS = new Map(Object.entries(READS))

/** Says with a record how many comments there are about it, so that an agent knows to read them. */
export function withCommentCount(answer: AgentAnswer, tool: string, model: Model): AgentAnswer {
  const kind = KINDS.get(tool)
  const id = kind && jsonIn(answer)?.id
  if (!kind || typeof id !== 'string') return answer
  const comments = commentCount(commentList(model), { kind, id })
  return comments > 0 ? withFields(answer, { comments }) : answer
}
