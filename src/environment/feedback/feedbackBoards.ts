import { accountOf } from '#shared/protocol/accountOf.ts'
import type { FeedbackBoard, FeedbackItem, FeedbackRequest } from '#shared/protocol/feedbackBoard.ts'
import type { HostedPerson } from '#shared/protocol/frames.ts'

/** An item as it is kept, whoever looks at it. */
export interface KeptItem extends Omit<FeedbackItem, 'author' | 'status' | 'unread' | 'voted' | 'votes'> {
  readonly by: Pick<HostedPerson, 'name' | 'subject'>
  /** Its writer has not seen the answer. */
  readonly isUnread?: boolean
}

export interface KeptFeedback {
  /** The newest first. */
  readonly items: readonly KeptItem[]
  /** Whose votes lie on what, as `voteOf` writes them. */
  readonly votes: readonly string[]
}

export const NO_FEEDBACK: KeptFeedback = { items: [], votes: [] }

type Entry = 'item' | 'request'

export const voteOf = (kind: Entry, id: string, person: Pick<HostedPerson, 'name' | 'subject'>) =>
  `${kind} ${id} ${accountOf(person)}`

/** What the makers of the app would say; a server for development reaches none. */
const REQUESTS: readonly Omit<FeedbackRequest, 'voted' | 'votes'>[] = [
  {
    id: 'print-large',
    title: 'Print a landscape on several sheets',
    body: 'A wall needs more than one sheet of paper.',
    status: 'planned',
    release: '2.0',
    updatedAt: '2026-05-04T09:00:00.000Z',
    reports: 3,
  },
  {
    id: 'colour-by-cost',
    title: 'Colour a landscape by what it costs',
    body: '',
    status: 'open',
    updatedAt: '2026-04-12T09:00:00.000Z',
    reports: 1,
  },
]

/** The board as one person sees it. */
export function boardFor({ items, votes }: KeptFeedback, person: HostedPerson): FeedbackBoard {
  const support = (kind: Entry, id: string) => ({
    votes: votes.filter((vote) => vote.startsWith(`${kind} ${id} `)).length,
    voted: votes.includes(voteOf(kind, id, person)),
  })
  const shown = items.map(({ by, isUnread, context, problem, ...item }): FeedbackItem => {
    const you = accountOf(by) === accountOf(person)
    return {
      ...item,
      ...support('item', item.id),
      author: { you, name: by.name },
      status: item.reply === undefined ? 'new' : 'answered',
      // What the app has told of their screen is theirs.
      ...(you && { unread: isUnread === true, ...(context && { context }), ...(problem && { problem }) }),
    }
  })
  return {
    items: shown,
    requests: REQUESTS.map((request) => ({ ...request, ...support('request', request.id) })),
    releases: [{ number: '2.0', state: 'planned' }],
    unread: shown.filter(({ unread }) => unread).length,
    administrator: person.role === 'administrator',
    sharing: 'people',
    mayShare: true,
    mayVote: true,
  }
}
