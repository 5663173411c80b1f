import type { ReactNode } from 'react'

import { DraftArea } from '#renderer/kit/drafts/DraftArea.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { MarkdownDocument } from '#renderer/kit/recordPage/MarkdownDocument.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import { isRemoved } from '#renderer/model/comments/commentable.ts'
import type { ThreadEntry } from '#renderer/model/comments/commentThreads.ts'
import { formatMoment } from '#renderer/model/days/dayWords.ts'
import type { Comment } from '#renderer/model/kinds/comment.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { renderMarkdown } from '../documents/renderMarkdown.tsx'
import { Composer } from './Composer.tsx'
import type { Thread } from './useThread.ts'

interface CommentViewProps {
  readonly comment: Comment
  /** Where an answer goes. */
  readonly entry: ThreadEntry
  readonly thread: Thread
  readonly isPointed: boolean
  /** The replies. */
  readonly children?: ReactNode
}

export function CommentView({ comment, entry, thread, isPointed, children }: CommentViewProps) {
  const { t } = useStrings()
  const { writing } = thread
  const isWritten = (as: 'edit' | 'reply') => writing?.as === as && writing.comment.id === comment.id

  return (
    <li data-comment-id={comment.id} data-pointed={isPointed || undefined}>
      <header>
        <Byline comment={comment} />
        {!isRemoved(comment) && !isWritten('edit') && <CommentMenu comment={comment} thread={thread} />}
      </header>
      {comment.from && <CameWith {...thread.originOf(comment.from)} />}
      <DraftArea surface={thread.surface}>
        {writing && isWritten('edit') ? (
          <Composer
            label={t('comments.edit')}
            action={t('comments.save')}
            started={writing.comment.body}
            autoFocus
            onSend={(text) => thread.edit(writing.comment, text)}
            onCancel={thread.cancel}
          />
        ) : (
          <CommentWords comment={comment} />
        )}
        {!isRemoved(comment) && thread.mayReply(entry) && (
          <button
            type="button"
            className="rec-thread__reply"
            onClick={() => thread.write({ as: 'reply', comment: entry.comment })}
          >
            {t('comments.reply')}
          </button>
        )}
        {children}
        {isWritten('reply') && (
          <Composer
            label={t('comments.writeReply')}
            action={t('comments.reply')}
            autoFocus
            onSend={(text, person) => thread.reply(comment, text, person)}
            onCancel={thread.cancel}
          />
        )}
      </DraftArea>
    </li>
  )
}

function Byline({ comment: { by, at, edited, removed, via } }: { comment: Comment }) {
  const { t, language } = useStrings()
  const names = usePersonNames()
  const facts = [
    formatMoment(at, language),
    edited && !removed && t('comments.edited'),
    via && t('comments.via', { agent: via }),
  ]
  return (
    <span>
      <strong>{names.text(by)}</strong>
      {names.isMe(by) && <span className="rec-comment__you"> · {t('comments.you')}</span>}
      {facts.filter(Boolean).map((fact) => ` · ${fact}`)}
    </span>
  )
}

function CommentMenu({ comment, thread }: Pick<CommentViewProps, 'comment' | 'thread'>) {
  const { t } = useStrings()
  const items: MenuEntry[] = []
  if (thread.mayEdit(comment)) {
    items.push({ label: t('comments.edit'), onSelect: () => thread.write({ as: 'edit', comment }) })
  }
  if (thread.mayRemove(comment)) {
    items.push({
      label: t('comments.remove'),
      hint: t('comments.removeTip'),
      final: true,
      onSelect: () => thread.remove(comment),
    })
  }
  return items.length > 0 && <MoreMenu size="small" label={t('comments.more')} items={items} />
}

function CameWith({ name, open }: ReturnType<Thread['originOf']>) {
  const { t } = useStrings()
  return (
    <small>
      {t('comments.cameWith')} {open ? <PanelLink onPress={open}>{name}</PanelLink> : name}
    </small>
  )
}

function CommentWords({ comment }: { comment: Comment }) {
  const { t } = useStrings()
  if (isRemoved(comment)) return <p className="rec-thread__note">{t('comments.removed')}</p>
  return <MarkdownDocument className="rec-thread__words">{renderMarkdown(comment.body)}</MarkdownDocument>
}
