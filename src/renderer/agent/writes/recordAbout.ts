import type { CommentableKind } from '#renderer/model/comments/commentable.ts'
import { LABEL_PREFIX, RECORD_LISTS, type RecordListName } from '#renderer/model/kinds/recordLists.ts'
import { type Model, recordsIn } from '#renderer/model/kinds/workingModel.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

/** A cause is called by one or the other, and may have changed since somebody read it. */
const ROOT_CAUSE = 'RC-'

/** The id of a record of the scope that is named by its id or its label; nothing where there is none. */
export function recordAbout(
  kind: CommentableKind,
  said: string,
  model: Model,
): string | AgentRefusal | undefined {
  const { by } = recordsIn<RecordListName>(model, RECORD_LISTS[kind])
  if (by.has(said)) return said
  const [, prefix, number] = /^(\D+)(\d+)$/.exec(said) ?? []
  if (prefix !== LABEL_PREFIX[kind] && !(kind === 'cause' && prefix === ROOT_CAUSE)) return undefined

  const labelled = [...by].flatMap(([id, record]) =>
    'number' in record && record.number === Number(number) ? [id] : [],
  )
  // Files from elsewhere may bring one label twice.
  return labelled.length > 1
    ? refused('agent.badArguments', `${said} is the label of ${labelled.join(' and ')}: say which by its id`)
    : labelled[0]
}
