import './comments.css'
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Toast } from '#renderer/kit/notices/Toast.tsx'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { useLocated } from '#renderer/kit/pages/useLocated.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { commentCount, type ThreadEntry } from '#renderer/model/comments/commentThreads.ts'
import type { Comment } from '#renderer/model/kinds/comment.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'

import { type CommentsAccess, pointedOn, useComments } from './commentsContext.ts'
import { CommentView } from './CommentView.tsx'
import { Composer } from './Composer.tsx'
import { type Origins, useThread } from './useThread.ts'

export interface CommentThreadProps extends Origins {
  readonly about: RecordReference
  /** The scope that keeps the record, where it is shown from another one. */
  readonly scope?: string | undefined
  readonly nameOfScope?: string | undefined
  readonly onOpenScope?: (() => void) | undefined
  /** Off where the place has a heading of its own. */
  readonly headed?: boolean | undefined
  /** The person has asked to write. */
  readonly focusNew?: boolean | undefined
}

/** What people say about a record, which never changes it. */
export function CommentThread({ headed = true, ...props }: CommentThreadProps) {
  const { t } = useStrings()
  const access = useComments()
  if (!access) return null

  const { about, scope = access.scope } = props
  const isHere = scope === access.scope
  // What is being written is about this record, also where the next one is shown in the same place.
  const key = `${about.kind}/${about.id}`
  const thread = isHere ? <OpenThread key={key} access={access} {...props} /> : <KeptElsewhere {...props} />
  if (!headed) return thread
  const count = isHere ? commentCount(access.comments, about) : 0
  return <Section title={count > 0 ? t('comments.count', { count }) : t('comments.title')}>{thread}</Section>
}

function KeptElsewhere({ scope, nameOfScope, onOpenScope }: CommentThreadProps) {
  const { t } = useStrings()
  return (
    <p className="rec-thread__note">
      {t('comments.elsewhere')}{' '}
      {onOpenScope && (
        <PanelLink onPress={onOpenScope}>
          {t('comments.openScope', { scope: nameOfScope ?? scope ?? '' })}
        </PanelLink>
      )}
    </p>
  )
}

interface OpenThreadProps extends CommentThreadProps {
  readonly access: CommentsAccess
}

function OpenThread({ access, about, focusNew = false, ...origins }: OpenThreadProps) {
  const { t } = useStrings()
  const thread = useThread(access, about, origins)
  const [list, setList] = useState<Element | null>(null)
  const pointedId = usePointed(access, about, list)
  const { entries, notice, removed, writing } = thread
  const view = (entry: ThreadEntry, comment: Comment, replies?: ReactNode) => (
    <CommentView
      key={comment.id}
      comment={comment}
      entry={entry}
      thread={thread}
      isPointed={comment.id === pointedId}
    >
      {replies}
    </CommentView>
  )

  return (
    <div className="rec-thread">
      {entries.length === 0 && <p className="rec-thread__note">{t('comments.empty')}</p>}
      <ul ref={setList}>
        {entries.map((entry) =>
          view(
            entry,
            entry.comment,
            entry.replies.length > 0 && <ul>{entry.replies.map((reply) => view(entry, reply))}</ul>,
          ),
        )}
      </ul>
      {notice && <p role="alert">{t(notice)}</p>}
      {/* It keeps its words while something else is written. */}
      <div hidden={writing !== undefined}>
        {access.mayComment ? (
          <Composer
            label={t('comments.write')}
            action={t('comments.send')}
            autoFocus={focusNew}
            onSend={thread.add}
          />
        ) : (
          <p className="rec-thread__note">{t('comments.readOnly')}</p>
        )}
      </div>
      <Toast
        toast={
          removed && {
            key: removed.key,
            message: t('comments.removedToast'),
            undo: { shared: true, onPress: () => thread.putBack(removed.comment) },
          }
        }
        onClose={thread.forgetRemoved}
      />
    </div>
  )
}

/** Brings the comment that was asked for into view: the id of the one to be marked. */
function usePointed(access: CommentsAccess, about: RecordReference, list: Element | null) {
  const { locatedId, locate } = useLocated(list, () => {}, 'data-comment-id')
  const point = useEffectEvent(() => {
    const id = pointedOn(access, about)
    if (id !== undefined) locate(id)
  })
  useEffect(() => point(), [access.pointed])
  return locatedId
}
