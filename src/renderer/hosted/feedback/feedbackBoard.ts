/*
 * Works out the next board from the one held, without touching the old one, so that a change can
 * be shown before the server answers.
 */
import type { FeedbackBoard, FeedbackItem, VoteTarget } from '#shared/protocol/feedbackBoard.ts'

/** The board as it is once somebody's vote has been put on something, or taken off it. */
export function withVote(board: FeedbackBoard, { kind, id }: VoteTarget, on: boolean): FeedbackBoard {
  // An entry already standing at `on` stays as it is, so a vote counts once: 1 vote becomes 2, and
  // the same call again leaves 2.
  const voted = <Entry extends { id: string; votes: number; voted: boolean }>(entries: readonly Entry[]) =>
    entries.map((entry) =>
      entry.id === id && entry.voted !== on
        ? { ...entry, voted: on, votes: Math.max(0, entry.votes + (on ? 1 : -1)) }
        : entry,
    )
  return kind === 'request'
    ? { ...board, requests: voted(board.requests) }
    : { ...board, items: voted(board.items) }
}

/**
 * An item with the same id is replaced and moves to the front, never listed twice.
 */
export const withItem = (board: FeedbackBoard, item: FeedbackItem): FeedbackBoard => ({
  ...board,
  items: [item, ...board.items.filter(({ id }) => id !== item.id)],
})

export const withAnswersRead = (board: FeedbackBoard): FeedbackBoard => ({
  ...board,
  unread: 0,
  items: board.items.map((item) => (item.unread ? { ...item, unread: false } : item)),
})
