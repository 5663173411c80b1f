/*
 * Shows the feedback written on this server, narrowed by author and search, and opens one item in
 * a reader. The choices of whose items and which order live on the desk, so the controls write
 * there and the list is derived anew on each render. Local state holds just the id of the open
 * item. The confirmation of something just sent comes from the desk too, and administrators get a
 * button that leads to the server's own page.
 */
import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { OutIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import type { FeedbackItem } from '#shared/protocol/feedbackBoard.ts'

import { FeedbackList, VotesNote } from './FeedbackList.tsx'
import { foundItem, itemsByVotes } from './feedbackLists.ts'
import { ItemReader } from './ItemReader.tsx'
import { useOpenFeedback } from './openFeedback.ts'

/** What the people of this server wrote. */
export function OurItems() {
  const { t, language } = useStrings()
  const { page, board } = useOpenFeedback()
  const [openId, setOpen] = useState<string>()
  const { desk } = page
  const { query, items: order, whose } = desk.reading()
  // Any value other than 'shared' is announced as kept; without a value there is no announcement.
  const sent = desk.taken()
  // Both filters must pass: an item of one's own that doesn't match the search is hidden as well.
  const found = board.items
    .filter(({ author }) => whose === 'everyone' || author.you)
    .filter(foundItem(query))
  // 'newest' sorts nothing here: the items keep the order in which the board lists them. A change
  // to that order would change what this choice shows.
  const items = order === 'votes' ? itemsByVotes(found) : found
  // Searched for in the whole board, so switching to one's own items or typing a search doesn't
  // close the reader.
  const open = board.items.find(({ id }) => id === openId)
  // On the desktop this is undefined, which drops both `aria-label` and `title` and leaves the
  // button's visible text as its name.
  const newTab = page.isDesktop ? undefined : t('hosted.feedback.ours.administrationNewTab')

  // The list takes groups, so the items go in as one group with an empty id and label. The
  // reader's ids come from the filtered and sorted items, so they match the rows on screen. The
  // unread count replaces the plain label of one's own items once it is above zero.
  return (
    <>
      {sent && (
        <p role="status">
          {t(sent === 'shared' ? 'hosted.feedback.write.sharedTitle' : 'hosted.feedback.write.keptTitle')}{' '}
          <span className="hosted-feedback__quiet">
            {t(sent === 'shared' ? 'hosted.feedback.write.sharedBody' : 'hosted.feedback.write.keptBody')}
          </span>
        </p>
      )}
      <div className="hosted-feedback__row">
        <Segmented
          label={t('hosted.feedback.ours.whose')}
          data-guide="feedback.whose"
          value={whose}
          onChange={(next) => desk.read({ whose: next })}
          options={[
            { value: 'everyone', label: t('hosted.feedback.ours.everyone') },
            {
              value: 'mine',
              label:
                board.unread > 0
                  ? t('hosted.feedback.tab.mineUnread', { count: board.unread })
                  : t('hosted.feedback.ours.mine'),
            },
          ]}
        />
        <Segmented
          quiet
          label={t('hosted.feedback.order')}
          value={order}
          onChange={(next) => desk.read({ items: next })}
          options={[
            { value: 'newest', label: t('hosted.feedback.order.newest') },
            { value: 'votes', label: t('hosted.feedback.order.votes') },
          ]}
        />
        {board.administrator && (
          <Button size="small" aria-label={newTab} title={newTab} onClick={administer}>
            <OutIcon size={14} />
            {t('hosted.feedback.ours.administration')}
          </Button>
        )}
      </div>
      <FeedbackList
        desk={desk}
        label={t('hosted.feedback.tab.ours')}
        data-guide="feedback.ours"
        rowGuide="feedback.item"
        groups={[
          {
            id: '',
            label: '',
            rows: items.map((item) => ({
              id: item.id,
              text: item.title,
              unread: item.unread,
              note: <VotesNote votes={item.votes}>{t(whereKey(item))}</VotesNote>,
            })),
          },
        ]}
        selectedId={openId}
        onOpen={setOpen}
        empty={emptySays()}
      />
      {open && <ItemReader item={open} ids={items.map(({ id }) => id)} onSelect={setOpen} />}
    </>
  )

  // The way back is a path inside a query, so it is encoded to keep its own `?` and `&` from being
  // read as parameters: '/a?b=1' becomes '&returnTo=%2Fa%3Fb%3D1'. With no way back the parameter
  // is left out.
  function administer() {
    const back = page.returnTo()
    const way = back === undefined ? '' : `&returnTo=${encodeURIComponent(back)}`
    page.showServerPage(`/admin/feedback?lang=${language}${way}`)
  }

  // A search outranks the choice of author as the reason for an empty list. A query of blanks
  // counts as no search.
  function emptySays(): string {
    if (query.trim() !== '') return t('hosted.feedback.searchNone', { query: query.trim() })
    return t(whose === 'mine' ? 'hosted.feedback.mine.empty' : 'hosted.feedback.organisation.empty')
  }
}

/**
 * `sent` matters just for shared items: one that isn't shared reads as kept whatever `sent` holds.
 * A shared item reads as shared unless it is still waiting, so a missing `sent` counts as shared.
 */
function whereKey({ shared, sent }: FeedbackItem): string {
  if (!shared) return 'hosted.feedback.where.kept'
  return sent === 'waiting' ? 'hosted.feedback.where.waiting' : 'hosted.feedback.where.shared'
}
