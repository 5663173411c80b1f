import { commentedName, hasLeft } from '#renderer/model/comments/commentable.ts'
import {
  commentCount,
  newestComments,
  replyTarget,
  threadOf,
} from '#renderer/model/comments/commentThreads.ts'
import type { Comment } from '#renderer/model/kinds/comment.ts'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import { commentList, commentsOf, observationsOf } from '#renderer/model/kinds/workingModel.ts'
import { registerOf, resolvePerson } from '#renderer/model/people/registerEntry.ts'
import { type AgentAnswer, type AgentRefusal, json, refused } from '#shared/agentTools/agentAnswer.ts'

import { observationAway } from '../analysis/onRecord.ts'
import { type CallArguments, type Calls, prepared, type Prepared } from '../calls/call.ts'
import type { ReadView, WriteView } from '../session/toolView.ts'
import { freshId } from '../writes/freshId.ts'
import { recordNamed } from '../writes/recordNamed.ts'
import { wrong } from '../writes/wrong.ts'
import { aboutArgument } from './aboutArgument.ts'
import { listChanges } from './changeCalls.ts'

export const commentCalls = {
  'changes.list': { anywhere: listChanges },
  'comment.add': { change: addComment },
  'comment.remove': { change: removeComment },
  'comment.update': { change: updateComment },
  'comments.list': { read: listComments },
} satisfies Calls

const nobody = wrong(
  'a comment is signed by the person you act for, and the app does not know who that is: ask them to say so on the People page',
)

function listComments({ about: asked }: CallArguments<'comments.list'>, { model }: ReadView): AgentAnswer {
  const comments = commentList(model)
  const named = (about: RecordReference) => ({ ...about, title: commentedName(model, about) })
  if (!asked) {
    return json({
      total: comments.length,
      comments: newestComments(comments, comments.length).map((comment) => ({
        ...commentLine(comment),
        about: named(comment.about),
      })),
    })
  }
  const about = aboutArgument(asked, model)
  if ('refusal' in about) return about
  return json({
    about: named(about),
    count: commentCount(comments, about),
    thread: threadOf(comments, about).map(({ comment, replies }) => ({
      ...commentLine(comment),
      ...(replies.length > 0 && { replies: replies.map(commentLine) }),
    })),
  })
}

function addComment(args: CallArguments<'comment.add'>, view: WriteView): Prepared | AgentAnswer {
  const { model, me, client, now } = view
  const about = aboutArgument(args.about, model)
  if ('refusal' in about) return about
  const left = hasLeft(model, about) ? observationsOf(model).get(about.id) : undefined
  const away = left && observationAway(left)
  if (away) return away
  if (me === undefined) return nobody
  const body = bodyArgument(args.body)
  if (typeof body !== 'string') return body
  const replyTo = args.replyTo ? replyTarget(commentList(model), args.replyTo) : undefined
  if (args.replyTo && !replyTo) return refused('agent.unknownId', `comment ${args.replyTo}`)

  const comment: Comment = {
    id: freshId('cm', view, (id) => commentsOf(model).has(id)),
    about,
    by: pickedPerson(me),
    at: now(),
    body,
    ...(replyTo && { replyTo }),
    via: client ?? 'an agent',
  }
  return prepared({ type: 'comment.add', comment }, said(comment))
}

/** Only whoever wrote a comment edits it. */
function updateComment(args: CallArguments<'comment.update'>, view: WriteView): Prepared | AgentAnswer {
  const held = commentHere(args.id, view)
  if ('refusal' in held) return held
  if (!isMine(held, view)) {
    return wrong("a comment is edited by its author only, and this one is somebody else's")
  }
  const body = bodyArgument(args.body)
  if (typeof body !== 'string') return body
  const edited = view.now()
  return prepared({ type: 'comment.update', id: held.id, body, edited }, said({ ...held, body, edited }))
}

/** A mark stays where it stood, so that its replies keep their place. */
function removeComment(args: CallArguments<'comment.remove'>, view: WriteView): Prepared | AgentAnswer {
  const held = commentHere(args.id, view)
  if ('refusal' in held) return held
  const { me, mayModerate, now } = view
  if (me === undefined) return nobody
  if (!isMine(held, view) && mayModerate === false) {
    return refused(
      'agent.mayNotModerate',
      `comment ${held.id} is somebody else's, and the person this agent acts for may not remove other people's comments in this scope`,
    )
  }
  const removed = { at: now(), by: pickedPerson(me) }
  return prepared({ type: 'comment.remove', id: held.id, removed }, said({ ...held, removed }))
}

function commentHere(id: string | null, { model }: WriteView): Comment | AgentRefusal {
  return recordNamed('comment', id, (each) => commentsOf(model).get(each))
}

/** A blank comment would be lost, since it reads as none. */
function bodyArgument(body: string | null): string | AgentRefusal {
  return body?.trim() ? body : wrong('"body" must not be blank')
}

/** People who were merged into one are one author. */
function isMine({ by }: Comment, { me, people = [] }: WriteView): boolean {
  const register = registerOf(people)
  const standing = (id: string) => resolvePerson(id, register)?.id ?? id
  return me !== undefined && standing(by.person) === standing(me)
}

const said = (comment: Comment) => ({ ...commentLine(comment), about: comment.about })

function commentLine({ id, by, at, removed, body, replyTo, edited, via, from }: Comment): object {
  return {
    id,
    by,
    at,
    ...(removed ? { removed: true, removedAt: removed.at } : { body }),
    replyTo,
    edited,
    via,
    from,
  }
}
