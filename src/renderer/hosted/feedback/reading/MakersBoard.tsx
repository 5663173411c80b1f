/*
 * Lists the requests put to the makers, as one list by votes or grouped by release, and opens the
 * chosen one in a reader. Search text and order are read from the desk and written back to it,
 * while the id of the open request is local state. The search first narrows the board's requests,
 * the groups are built from what is left, and both the rows and the reader's ids come from those
 * groups. Votes go out through the open feedback context, which has to be provided around this
 * component.
 */
import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { formatDayOf } from '#renderer/model/days/dayWords.ts'
import type { FeedbackRequest } from '#shared/protocol/feedbackBoard.ts'

import { FeedbackList, VotesNote } from './FeedbackList.tsx'
import {
  closedBecause,
  foundRequest,
  releaseOf,
  type RequestGroup,
  requestsByRelease,
  requestsByVotes,
  statusKey,
} from './feedbackLists.ts'
import { useOpenFeedback } from './openFeedback.ts'
import { RequestReader } from './RequestReader.tsx'

/** What the makers of the app are asked for, and what becomes of it. */
export function MakersBoard() {
  const { t, language } = useStrings()
  const { page, board, vote } = useOpenFeedback()
  const [openId, setOpen] = useState<string>()
  const { desk } = page
  const { query, requests: order } = desk.reading()
  // Searching comes before grouping, so a release that loses all its requests to the search leaves
  // no bare heading: requestsByRelease drops groups without requests.
  const found = board.requests.filter(foundRequest(query))
  // By votes there is one group with an empty id. That empty id is a signal: headOf gives it no
  // heading, and its rows name the release themselves.
  const groups: readonly RequestGroup[] =
    order === 'release'
      ? requestsByRelease(found, board.releases)
      : [{ id: '', requests: requestsByVotes(found) }]
  // Looked up among all requests, not just the found ones, so a reader stays open when the search
  // stops matching its request. If the request leaves the board, nothing is found and the reader
  // goes.
  const open = board.requests.find(({ id }) => id === openId)
  const closed = closedBecause(board)
  // Of the reasons that closedBecause can give, these two are added after the sentence from
  // voteSays. The comparison also narrows `closed` to a string for `t(closed)`.
  const isCutOff =
    closed === 'hosted.feedback.enrolment.revoked' || closed === 'hosted.feedback.enrolment.unreachable'

  // Under a release heading a row states just its status; in the flat list it also names the
  // release. The reader gets the ids flattened in row order, across groups. It gets no vote
  // handler while voting is refused or enrolment is pending; a board that leaves `mayVote`
  // undefined still allows votes. The empty text tells a board without requests from a search
  // without matches.
  return (
    <>
      <p className="hosted-feedback__quiet">
        {t('hosted.feedback.brackwyn.explain')} {voteSays()}
        {isCutOff && ` ${t(closed)}`}
      </p>
      <Segmented
        quiet
        label={t('hosted.feedback.order')}
        value={order}
        onChange={(next) => desk.read({ requests: next })}
        options={[
          { value: 'votes', label: t('hosted.feedback.order.votes') },
          { value: 'release', label: t('hosted.feedback.order.release') },
        ]}
      />
      <FeedbackList
        desk={desk}
        label={t('hosted.feedback.tab.brackwyn')}
        data-guide="feedback.brackwyn"
        rowGuide="feedback.request"
        groups={groups.map((group) => ({
          id: group.id,
          label: headOf(group),
          rows: group.requests.map((request) => ({
            id: request.id,
            text: request.title,
            note: (
              <VotesNote votes={request.votes}>
                {group.id === '' ? standing(request) : t(statusKey(request))}
              </VotesNote>
            ),
          })),
        }))}
        selectedId={openId}
        onOpen={setOpen}
        empty={
          board.requests.length === 0
            ? t('hosted.feedback.requests.empty')
            : t('hosted.feedback.searchNone', { query: query.trim() })
        }
      />
      {open && (
        <RequestReader
          request={open}
          ids={groups.flatMap(({ requests }) => requests.map(({ id }) => id))}
          onSelect={setOpen}
          onVote={
            board.mayVote !== false && board.enrolment !== 'pending'
              ? (on) => vote({ kind: 'request', id: open.id }, on)
              : undefined
          }
        />
      )}
    </>
  )

  // The first case that holds wins: a refused vote, then pending enrolment, then where the vote
  // goes. With `mayVote` false and enrolment pending, the text is about closed voting, or about
  // sharing if that is off.
  function voteSays(): string {
    if (board.mayVote === false) {
      return t(
        board.sharing === 'off' ? 'hosted.feedback.sharingOff' : 'hosted.feedback.requests.votingClosed',
      )
    }
    if (board.enrolment === 'pending') return t('hosted.feedback.brackwyn.pending')
    const environment = page.current.connected()?.name
    return environment === undefined
      ? t('hosted.feedback.requests.voteGoes')
      : t('hosted.feedback.brackwyn.voteCarries', { environment })
  }

  // An open or declined request shows its status even if it carries a release, since releaseOf
  // ignores it there. Status 'planned' with release '5.0' reads as planned for 5.0, and so does a
  // status unknown here; 'shipped' reads as released in 5.0.
  function standing(request: FeedbackRequest): string {
    const release = releaseOf(request)
    if (release === undefined) return t(statusKey(request))
    return request.status === 'shipped'
      ? t('hosted.feedback.releasedIn', { release })
      : t('hosted.feedback.plannedFor', { release })
  }

  // Groups without a release are the declined and the unplanned ones, told apart by id.
  function headOf({ id, release }: RequestGroup): string {
    if (id === '') return ''
    if (!release) {
      return t(id === 'declined' ? 'hosted.feedback.roadmap.declined' : 'hosted.feedback.roadmap.unplanned')
    }
    // Title and date may be missing, and filtering keeps them from leaving stray separators. A
    // release that the board doesn't list comes from requestsByRelease with just a number and the
    // state 'planned', so its heading has two parts.
    const { number, state, title, date } = release
    return [
      t('hosted.feedback.roadmap.release', { release: number }),
      t(RELEASE_WORDS.get(state) ?? 'hosted.feedback.release.planned'),
      title,
      date && formatDayOf(date, language),
    ]
      .filter(Boolean)
      .join(' · ')
  }
}

/**
 * An unknown state falls back to the planned wording in headOf, in step with rankOf, which sorts
 * such a release among the plans.
 */
const RELEASE_WORDS: ReadonlyMap<string, string> = new Map([
  ['building', 'hosted.feedback.release.building'],
  ['planned', 'hosted.feedback.release.planned'],
  ['released', 'hosted.feedback.release.released'],
])
