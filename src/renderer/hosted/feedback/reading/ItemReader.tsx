/*
 * Shows one item of feedback in a preview, with its facts, text, linked request, reply and
 * technical details. The foot depends on who reads: the author decides there about sharing, and
 * others can support the item. Votes and shares go through the acts of the open feedback context,
 * and the board that comes of them is drawn from there. Both kinds of sharing decision are
 * confirmed before anything is sent.
 */
import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Preview } from '#renderer/kit/recordPage/Preview.tsx'
import { formatDayOf } from '#renderer/model/days/dayWords.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'
import type { FeedbackItem } from '#shared/protocol/feedbackBoard.ts'

import { ShareConfirm } from '../writing/ShareConfirm.tsx'
import { detailRows } from './details.ts'
import { FactRows } from './FactRows.tsx'
import { releaseOf } from './feedbackLists.ts'
import { useOpenFeedback } from './openFeedback.ts'

interface ItemReaderProps {
  item: FeedbackItem
  /**
   * The ids that the preview can step through; onSelect gets the one chosen, or undefined for
   * none.
   */
  ids: readonly string[]
  onSelect: (id: string | undefined) => void
}

/** One thing that somebody wrote, with its answer. */
export function ItemReader({ item, ids, onSelect }: ItemReaderProps) {
  const { t, language } = useStrings()
  const { vote } = useOpenFeedback()
  const { id, kind, title, body, author, createdAt, votes, voted, status, request, reply, problem } = item
  // Undefined without a linked request, and also where the request names no release; the text
  // below then gives its title alone.
  const release = request && releaseOf(request)
  // Joined with dots into one quiet line. The reader's own item says so in place of a name, and
  // every status but 'answered' reads as new.
  const facts = [
    t(`hosted.feedback.kind.${kind}`),
    author.you ? t('hosted.feedback.you') : author.name,
    formatDayOf(createdAt, language),
    t('hosted.feedback.ours.votes', { count: votes }),
    t(status === 'answered' ? 'hosted.feedback.item.answered' : 'hosted.feedback.item.new'),
  ]
  return (
    <Preview
      size="compact"
      dataGuide="feedback.reader"
      ids={ids}
      currentId={id}
      onSelect={onSelect}
      title={title}
      foot={
        author.you ? (
          <Sharing key={id} item={item} />
        ) : (
          <Button
            variant={voted ? 'primary' : 'plain'}
            aria-pressed={voted}
            onClick={() => vote({ kind: 'item', id }, !voted)}
          >
            {t('hosted.feedback.ours.meToo')}
          </Button>
        )
      }
    >
      <div className="hosted-feedback">
        <p className="hosted-feedback__quiet">{facts.join(' · ')}</p>
        <FactRows
          rows={[
            [t('hosted.feedback.where.here'), t('hosted.feedback.where.hereSaid')],
            [t('hosted.feedback.where.atBrackwyn'), t(whereKey(item))],
          ]}
        />
        {body && renderMarkdown(body)}
        {request && (
          <p className="hosted-feedback__quiet">
            {t('hosted.feedback.linked', { title: request.title })}
            {release !== undefined && ` · ${releaseSays(request.status, release)}`}
          </p>
        )}
        {reply !== undefined && (
          <section>
            <h3>
              {t('hosted.feedback.reply', {
                date: item.repliedAt ? formatDayOf(item.repliedAt, language) : '',
              })}
              {item.unread && ` · ${t('hosted.feedback.newAnswer')}`}
            </h3>
            {renderMarkdown(reply)}
          </section>
        )}
        {problem && (
          <details>
            <summary>{t('hosted.feedback.details')}</summary>
            <FactRows technical rows={detailRows(problem, t, language)} />
          </details>
        )}
      </div>
    </Preview>
  )

  // Called further up, which works because function declarations are hoisted; it stands inside the
  // component for its `t`.
  function releaseSays(standing: string, number: string): string {
    // Only 'shipped' counts as released. A request with any other status that has a release, say
    // 'open', reads as planned for it.
    const key = standing === 'shipped' ? 'hosted.feedback.releasedIn' : 'hosted.feedback.plannedFor'
    return t(key, { release: number })
  }
}

/**
 * The order of the checks matters: `sent` is looked at only for a shared item, and waiting goes
 * before who shared it, since the item is then still on its way.
 */
function whereKey({ shared, sent }: FeedbackItem): string {
  if (!shared) return 'hosted.feedback.where.notShared'
  if (sent === 'waiting') return 'hosted.feedback.where.waiting'
  return shared.as === 'author'
    ? 'hosted.feedback.where.sharedByAuthor'
    : 'hosted.feedback.where.sharedByAdministrator'
}

/** Whoever wrote something decides whether the makers of the app get to read it. */
function Sharing({ item }: Pick<ItemReaderProps, 'item'>) {
  const { t } = useStrings()
  const { page, board, share } = useOpenFeedback()
  // Which question is being put, if any. The reader keys this component by item id, so stepping to
  // another item never carries an open question along.
  const [asked, ask] = useState<'share' | 'withdraw'>()
  const close = () => ask(undefined)
  // Only what the author shared can be withdrawn here. An item shared by an administrator goes on
  // to the offer below. This also comes before the check of the board, so withdrawing stays
  // possible where sharing is no longer offered.
  if (item.shared?.as === 'author') {
    return (
      <>
        <Button onClick={() => ask('withdraw')}>{t('hosted.feedback.withdraw.action')}</Button>
        <ConfirmDialog
          open={asked !== undefined}
          title={t('hosted.feedback.withdraw.title')}
          body={t('hosted.feedback.withdraw.body')}
          cancelLabel={t('hosted.feedback.withdraw.keep')}
          confirmLabel={t('hosted.feedback.withdraw.yes')}
          onCancel={close}
          onConfirm={() => {
            // The dialog goes before the server answers; if the withdrawal fails, the panel says
            // so above the tabs.
            close()
            share(item.id, false)
          }}
        />
      </>
    )
  }
  // A board that says nothing about sharing, or a person who may not share, gets no button.
  // Sharing that is 'off' still passes here if the person may share, and a refusal by the server
  // is then put into words by the panel.
  if (board.sharing === undefined || !board.mayShare) return null
  // The confirmation is mounted only while asked for, so each opening starts afresh. It hands back
  // whether the details go along, which share() passes on.
  return (
    <>
      <Button onClick={() => ask('share')}>{t('hosted.feedback.share.action')}</Button>
      {asked && (
        <ShareConfirm
          item={item}
          environment={page.current.connected()?.name}
          onClose={close}
          onShare={(details) => share(item.id, true, details)}
        />
      )}
    </>
  )
}
