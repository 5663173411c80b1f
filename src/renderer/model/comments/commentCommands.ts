/*
 * Holds the rows that write comments, each of which checks the held comment, builds the next model
 * and returns the command that undoes it. Adding is undone by taking out, the other changes by
 * putting the former comment back. Thus put and take serve as the inverses of the rest and of each
 * other. A change that alters nothing returns the same model with nothing to undo.
 */
import { given } from '#shared/given.ts'

import {
  type Command,
  type CommandRow,
  type CommandTable,
  gone,
  NOTHING,
  ok,
  type RefusalKey,
  refused,
  taken,
} from '../commands/command.ts'
import { withoutRows, withRow } from '../commands/recordChanges.ts'
import { placeOf } from '../commands/stepOrders.ts'
import type { Comment } from '../kinds/comment.ts'
import { commentsOf, type Model } from '../kinds/workingModel.ts'
import { isPlainRecord, isRowWithId, isText } from '../lists/plainData.ts'
import { same } from '../lists/sameData.ts'
import { hasLeft, holdsCommentable, isAbout, isCommentable, isRemoved } from './commentable.ts'

/**
 * Looks at the shape alone; whether the kind in about can take comments is asked in addRefusal.
 */
const isComment = (value: unknown) => isRowWithId(value) && 'about' in value && isPlainRecord(value.about)

const withComment = (model: Model, comment: Comment, at?: number) =>
  withRow(model, 'comments', comment.id, comment, at)

const sayPut = (comment: Comment, at?: number): Command => ({
  type: 'comment.put',
  comment,
  ...(at !== undefined && { at }),
})

/** Why a comment may not be written. A thread is one level deep. */
function addRefusal(model: Model, { about, replyTo }: Comment): RefusalKey | undefined {
  if (!isCommentable(about.kind)) return 'command.notCommentable'
  // Asked before the reply, so an answer on an unknown record is refused for the record and not
  // for the reply.
  if (!holdsCommentable(model, about) || hasLeft(model, about)) return 'command.unknownRecord'
  if (replyTo === undefined) return undefined

  const answered = commentsOf(model).get(replyTo)
  // The answered comment must itself answer nobody, which keeps a thread one level deep, and must
  // be about the same record.
  const fits = answered && answered.replyTo === undefined && isAbout(answered, about)
  return fits ? undefined : 'command.badReply'
}

const add: CommandRow<{ type: string; comment: Comment; at?: number }> = {
  carries: { comment: isComment },
  writes: ({ comment }) => [`comment/${comment.id}`],
  apply(model, { comment, at }, { meta, put }) {
    if (commentsOf(model).has(comment.id)) return taken
    // With put set in the context the checks of record and reply are skipped; a held id is refused
    // either way.
    const refusal = put ? undefined : addRefusal(model, comment)
    if (refusal) return refused(refusal)
    return ok(withComment(model, given(comment), at), { type: 'comment.take', id: comment.id }, meta)
  },
}

const update: CommandRow<{ type: string; id: string; body: string; edited?: string }> = {
  carries: { id: true, body: isText, edited: true },
  writes: ({ id }) => [`comment/${id}`],
  apply(model, { id, body, edited }, { meta }) {
    const held = commentsOf(model).get(id)
    if (!held) return gone
    if (isRemoved(held)) return refused('command.commentRemoved')
    // An update that gives no edited also overwrites the held one, so an older mark does not
    // survive under new words.
    const next = given({ ...held, body, edited } as Comment)
    // The undoing put carries no place, since a held id keeps its own.
    return same(next, held) ? ok(model, NOTHING) : ok(withComment(model, next), sayPut(held), meta)
  },
}

/** The comment stays in its thread, without its words. */
const remove: CommandRow<{ type: string; id: string; removed: NonNullable<Comment['removed']> }> = {
  carries: { id: true, removed: isPlainRecord },
  writes: ({ id }) => [`comment/${id}`],
  apply(model, { id, removed }, { meta }) {
    const held = commentsOf(model).get(id)
    if (!held) return gone
    if (isRemoved(held)) return refused('command.commentRemoved')
    // Id, record and replyTo stay, so the replies still have a comment to hang on. The inverse
    // carries the whole held comment and with it the words.
    return ok(withComment(model, { ...held, body: '', removed }), sayPut(held), meta)
  },
}

const take: CommandRow<{ type: string; id: string }> = {
  carries: { id: true },
  writes: ({ id }) => [`comment/${id}`],
  apply(model, { id }, { meta }) {
    const by = commentsOf(model)
    const held = by.get(id)
    if (!held) return gone
    // The place is read from the model before the comment leaves it; afterwards the id would not
    // be found and the place would be -1.
    return ok(withoutRows(model, 'comments', [id]), sayPut(held, placeOf(model.order, 'comments', id)), meta)
  },
}

/**
 * Writes without asking about record or thread, as undo needs: it restores what was there, even a
 * removed comment. For a held id the place given has no effect, because withRow leaves that row
 * where it stands.
 */
const put: CommandRow<{ type: string; comment: Comment; at?: number }> = {
  carries: { comment: isComment },
  writes: ({ comment }) => [`comment/${comment.id}`],
  apply(model, { comment, at }, { meta }) {
    const held = commentsOf(model).get(comment.id)
    if (same(held, comment)) return ok(model, NOTHING)
    const inverse = held ? sayPut(held) : { type: 'comment.take', id: comment.id }
    return ok(withComment(model, given(comment), at), inverse, meta)
  },
}

export const COMMENT_COMMANDS: CommandTable = {
  'comment.add': add,
  'comment.put': put,
  'comment.remove': remove,
  'comment.take': take,
  'comment.update': update,
}
