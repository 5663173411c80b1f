/*
 * Moves a thread to another record, within one scope or from one scope to another, and marks each
 * comment with its origin. The mark is made on the first move and kept on later ones, so it tells
 * the first home and not the last stop. It goes away once the comment is back there.
 */
import type { Comment } from '../kinds/comment.ts'
import type { RecordReference } from '../kinds/recordReference.ts'
import { isAbout } from './commentable.ts'

interface ThreadHome {
  readonly scope: string
  readonly comments: readonly Comment[]
}

/** The record on which a comment was first written, as the comment tells it after travelling along with `about`. */
export function cameFrom(
  { from }: Pick<Comment, 'from'>,
  about: RecordReference,
  leaving: string,
  arriving: string,
): NonNullable<Comment['from']> {
  const mark = from ?? { kind: about.kind, id: about.id }
  // The scope is filled in once, on the first move out of it; a later move finds it set and leaves
  // it.
  return leaving === arriving || mark.scope !== undefined ? mark : { ...mark, scope: leaving }
}

/** The comments of both scopes once a record's thread has become a thread about another record. */
export function carryThread(
  from: ThreadHome,
  to: ThreadHome,
  about: RecordReference,
  into: RecordReference,
): { readonly from: readonly Comment[]; readonly to: readonly Comment[]; readonly moved: number } {
  const isOneScope = from.scope === to.scope
  const carried = ({ from: before, ...comment }: Comment): Comment => {
    const mark = cameFrom({ ...(before && { from: before }) }, about, from.scope, to.scope)
    // A mark without a scope counts as one of the arriving scope. A comment from a, marked there
    // as late, drops the mark when it returns to late in a.
    const isHome = isAbout({ about: mark }, into) && (mark.scope ?? to.scope) === to.scope
    return { ...comment, about: { kind: into.kind, id: into.id }, ...(!isHome && { from: mark }) }
  }
  const travelling = from.comments.filter((comment) => isAbout(comment, about))
  if (travelling.length === 0) {
    return { from: from.comments, to: isOneScope ? from.comments : to.comments, moved: 0 }
  }
  // Within one scope the comments change in place and keep their order; across scopes they go to
  // the end.
  if (isOneScope) {
    const comments = from.comments.map((comment) => (isAbout(comment, about) ? carried(comment) : comment))
    return { from: comments, to: comments, moved: travelling.length }
  }
  return {
    from: from.comments.filter((comment) => !isAbout(comment, about)),
    to: [...to.comments, ...travelling.map(carried)],
    moved: travelling.length,
  }
}
