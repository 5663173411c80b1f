import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import { byName } from '#shared/order.ts'
import type { FeedbackBoard, FeedbackItem, FeedbackRequest } from '#shared/protocol/feedbackBoard.ts'

export const foundItem = (query: string) => (item: FeedbackItem) =>
  matchesQuery(query, [item.title, item.body, item.author.name, item.reply, item.request?.title])

export const foundRequest = (query: string) => (request: FeedbackRequest) =>
  matchesQuery(query, [request.title, request.body])

const later = (a: string, b: string) => (a === b ? 0 : a > b ? -1 : 1)

export const itemsByVotes = (items: readonly FeedbackItem[]): readonly FeedbackItem[] =>
  items.toSorted((a, b) => b.votes - a.votes || later(a.createdAt, b.createdAt))

export const requestsByVotes = (requests: readonly FeedbackRequest[]): readonly FeedbackRequest[] =>
  requests.toSorted((a, b) => b.votes - a.votes || later(a.updatedAt, b.updatedAt))

/** The release in which a request came or is to come. One that is only open, or declined, has none. */
export const releaseOf = ({ release, status }: Pick<FeedbackRequest, 'release' | 'status'>) =>
  status === 'open' || status === 'declined' ? undefined : release

export interface RequestGroup {
  /** Of a release; the others have no number. */
  readonly id: string
  readonly release?: FeedbackBoard['releases'][number]
  readonly requests: readonly FeedbackRequest[]
}

/** What is being built, what is planned, and the newest of what is out; a state unheard of stands with the plans. */
const RANKS: ReadonlyMap<string, number> = new Map([
  ['building', 0],
  ['planned', 1],
  ['released', 2],
])

const rankOf = ({ state }: FeedbackBoard['releases'][number]) => RANKS.get(state) ?? 1

export function requestsByRelease(
  requests: readonly FeedbackRequest[],
  releases: FeedbackBoard['releases'],
): readonly RequestGroup[] {
  const sorted = requestsByVotes(requests)
  const numbers = new Set(sorted.flatMap((request) => releaseOf(request) ?? []))
  const released = [...numbers]
    .map((number) => ({
      id: `release ${number}`,
      release: releases.find((each) => each.number === number) ?? { number, state: 'planned' },
      requests: sorted.filter((request) => releaseOf(request) === number),
    }))
    .toSorted(({ release: a }, { release: b }) => {
      const rising = byName(a.number, b.number)
      return rankOf(a) - rankOf(b) || (a.state === 'released' ? -rising : rising)
    })
  const isDeclined = ({ status }: FeedbackRequest) => status === 'declined'
  const others = sorted.filter((request) => releaseOf(request) === undefined)
  return [
    ...released,
    { id: 'unplanned', requests: others.filter((request) => !isDeclined(request)) },
    { id: 'declined', requests: others.filter(isDeclined) },
  ].filter((group) => group.requests.length > 0)
}

const STATUS_WORDS: ReadonlyMap<string, string> = new Map([
  ['declined', 'hosted.feedback.request.declined'],
  ['open', 'hosted.feedback.request.open'],
  ['planned', 'hosted.feedback.request.planned'],
  ['shipped', 'hosted.feedback.request.shipped'],
])

/** What stands between open and shipped is planned, whatever the server calls it. */
export const statusKey = ({ status }: FeedbackRequest) =>
  STATUS_WORDS.get(status) ?? 'hosted.feedback.request.planned'

/** Why nothing can be shared with the makers of the app now, as a text key. */
export function closedBecause({ sharing, enrolment, mayShare }: FeedbackBoard): string | undefined {
  if (sharing === 'off') return 'hosted.feedback.sharingOff'
  if (enrolment === 'revoked') return 'hosted.feedback.enrolment.revoked'
  if (enrolment === 'unreachable') return 'hosted.feedback.enrolment.unreachable'
  if (enrolment === 'pending') return 'hosted.feedback.enrolment.pending'
  return mayShare === false ? 'hosted.feedback.new.shareClosed' : undefined
}
