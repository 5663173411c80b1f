import type { Comment } from '../kinds/comment.ts'
import { RECORD_LISTS, type RecordListName } from '../kinds/recordLists.ts'
import type { RecordReference } from '../kinds/recordReference.ts'
import { commentList, type Model, recordsIn } from '../kinds/workingModel.ts'

/** The kinds of record that people comment on, each with the command that removes one. */
export const COMMENTABLE = {
  observation: 'observation.remove',
  cause: 'cause.remove',
  solution: 'solution.remove',
  experiment: 'experiment.remove',
  element: 'element.delete',
  decision: 'decision.remove',
  transition: 'transition.remove',
  principle: 'principle.remove',
} as const

export type CommentableKind = keyof typeof COMMENTABLE

export const COMMENTABLE_KINDS = Object.keys(COMMENTABLE) as readonly CommentableKind[]

export function isCommentable(kind: unknown): kind is CommentableKind {
  return COMMENTABLE_KINDS.some((each) => each === kind)
}

export function holdsCommentable(model: Model, { kind, id }: RecordReference): boolean {
  return isCommentable(kind) && recordsIn(model, RECORD_LISTS[kind]).by.has(id)
}

/**
 * Whether the record has left with its thread for another one or another scope, as an observation does that is merged or
 * moved. Only a trace of it is here, at which nobody reads on.
 */
export function hasLeft(model: Model, about: RecordReference): boolean {
  const observation =
    about.kind === 'observation' ? recordsIn(model, 'observations').by.get(about.id) : undefined
  const last = observation?.history.findLast((event) => ['merged', 'moved', 'movedIn'].includes(event.kind))
  if (!last || last.kind === 'movedIn') return false
  return !commentList(model).some((comment) => isAbout(comment, about))
}

/** What people call the record; its id when it is gone. */
export function commentedName(model: Model, about: RecordReference): string {
  const record = isCommentable(about.kind)
    ? recordsIn<RecordListName>(model, RECORD_LISTS[about.kind]).by.get(about.id)
    : undefined
  if (record && 'title' in record) return record.title
  return record && 'name' in record ? record.name : about.id
}

export function isAbout({ about }: Pick<Comment, 'about'>, { kind, id }: RecordReference): boolean {
  return about.kind === kind && about.id === id
}

export function isRemoved({ removed }: Comment): boolean {
  return removed !== undefined
}
