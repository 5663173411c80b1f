import { useState } from 'react'

import { useDraftSurface } from '#renderer/kit/drafts/DraftArea.tsx'
import { leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { isAbout } from '#renderer/model/comments/commentable.ts'
import { type ThreadEntry, threadOf } from '#renderer/model/comments/commentThreads.ts'
import type { Comment } from '#renderer/model/kinds/comment.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import type { CommentsAccess } from './commentsContext.ts'
import { useWriter } from './useWriter.ts'

/** The comment that is being answered or edited, as it stood then. */
interface Writing {
  readonly as: 'edit' | 'reply'
  readonly comment: Comment
}

type Notice = 'comments.refused' | 'kit.draft.changedMeanwhile'

/** The record on which a carried comment was first written. */
export type Origin = NonNullable<Comment['from']>

/** How a place names and opens records of other scopes. */
export interface Origins {
  readonly nameOf?: ((origin: Origin) => string | undefined) | undefined
  readonly openFrom?: ((origin: Origin) => (() => void) | undefined) | undefined
}

export type Thread = ReturnType<typeof useThread>

/** One record's comments, with what the person is doing to them. */
export function useThread(access: CommentsAccess, about: RecordReference, { nameOf, openFrom }: Origins) {
  const { comments, mayComment, mayModerate, makeId, now } = access
  const { isMe } = usePersonNames()
  const { maySign, me } = useWriter()
  const surface = useDraftSurface()
  const [writing, setWriting] = useState<Writing>()
  const [notice, setNotice] = useState<Notice>()
  const [removed, setRemoved] = useState<{ readonly comment: Comment; readonly key: number }>()

  const leave = (go: () => void) => leaveWithDrafts(go, { surface })
  const lands = (command: Command) => {
    const hasLanded = access.dispatch(command)
    setNotice(hasLanded ? undefined : 'comments.refused')
    return hasLanded
  }
  const closes = (command: Command) => {
    const hasLanded = lands(command)
    if (hasLanded) setWriting(undefined)
    return hasLanded
  }
  /** A record of another scope goes by its name where it came here itself, as an element does. */
  const isNamedHere = (from: Origin) =>
    (from.scope ?? access.scope) === access.scope || isAbout({ about: from }, about)
  const adding = (body: string, person: string, replyTo?: string): Command => ({
    type: 'comment.add',
    comment: {
      id: makeId(),
      about: { kind: about.kind, id: about.id },
      by: { person },
      at: now(),
      body,
      ...(replyTo !== undefined && { replyTo }),
    },
  })

  return {
    entries: entriesWith(comments, about, writing?.comment),
    surface,
    writing,
    notice,
    removed,
    originOf: (from: Origin) => ({
      name: nameOf?.(from) ?? (isNamedHere(from) ? access.nameOf(from) : from.id),
      open: openFrom?.(from),
    }),
    mayReply: ({ comment }: ThreadEntry) => mayComment && maySign && comment.replyTo === undefined,
    mayEdit: ({ by }: Comment) => mayComment && isMe(by),
    mayRemove: ({ by }: Comment) => mayComment && me !== undefined && (mayModerate || isMe(by)),

    /** Asks first when other words would go. */
    write(next: Writing) {
      const isSame = writing?.as === next.as && writing.comment.id === next.comment.id
      if (!isSame) leave(() => setWriting(next))
    },
    cancel: () => leave(() => setWriting(undefined)),
    add: (body: string, person: string) => lands(adding(body, person)),
    reply: (to: Comment, body: string, person: string) => closes(adding(body, person, to.id)),
    edit(started: Comment, body: string) {
      const held = comments.find(({ id }) => id === started.id)
      const isOverwriting = held && held.body !== started.body && held.body !== body
      if (!isOverwriting || held.removed) {
        return closes({ type: 'comment.update', id: started.id, body, edited: now() })
      }
      setWriting({ as: 'edit', comment: held })
      setNotice('kit.draft.changedMeanwhile')
      return false
    },
    remove(comment: Comment) {
      if (me === undefined) return
      const tombstone = { at: now(), by: { person: me } }
      if (!lands({ type: 'comment.remove', id: comment.id, removed: tombstone })) return
      setRemoved((before) => ({ comment, key: (before?.key ?? 0) + 1 }))
    },
    putBack: (comment: Comment) => lands({ type: 'comment.put', comment }),
    forgetRemoved: () => setRemoved(undefined),
  }
}

/** What is being answered or edited stays while somebody else takes it away: the words stand under it. */
function entriesWith(
  comments: readonly Comment[],
  about: RecordReference,
  written: Comment | undefined,
): readonly ThreadEntry[] {
  const isGone = written && !comments.some(({ id }) => id === written.id)
  return threadOf(isGone ? [...comments, written] : comments, about)
}
