/*
 * Turns untyped data from a server into a typed feedback board. boardIn checks the outer shape and
 * hands each entry of its three lists to a reader of its own; items and requests share supportedIn
 * for the fields they have in common. An entry that lacks a field it cannot do without is dropped
 * alone, while lesser fields fall back to an empty text, 0, false or absence. The types for drafts
 * and votes describe what goes the other way and have no reader here.
 */
import { type JsonRecord, recordOf } from '../files/jsonRecord.ts'
import { given } from '../given.ts'
import { countIn, listIn, textIn } from './readFields.ts'
import { FEEDBACK_KINDS, FEEDBACK_LIMITS } from './serverRules.ts'

/** What people have said to those who run a server, as one of them sees it. Times are ISO texts. */
export interface FeedbackBoard {
  /** The newest first. */
  readonly items: readonly FeedbackItem[]
  /** What the makers of the app are asked for. */
  readonly requests: readonly FeedbackRequest[]
  readonly releases: readonly FeedbackRelease[]
  /** How many answers this person has not read. */
  readonly unread: number
  readonly administrator?: boolean
  /** With whom feedback is shared; absent where the server shares none. */
  readonly sharing?: string
  readonly enrolment?: string
  readonly mayShare?: boolean
  readonly mayVote?: boolean
}

/**
 * Taken from the list itself, so a kind added to FEEDBACK_KINDS widens this type and is accepted
 * by itemIn at once.
 */
export type FeedbackKind = (typeof FEEDBACK_KINDS)[number]

interface Supported {
  readonly id: string
  readonly title: string
  /** Markdown. */
  readonly body: string
  readonly status: string
  readonly votes: number
  /** This person supports it. */
  readonly voted: boolean
}

export interface FeedbackItem extends Supported {
  readonly kind: FeedbackKind
  readonly author: { readonly you: boolean; readonly name: string }
  readonly createdAt: string
  readonly unread?: boolean
  /** Markdown. */
  readonly reply?: string
  readonly repliedAt?: string
  /** The request that it was joined to. */
  readonly request?: { readonly title: string; readonly status: string; readonly release?: string }
  readonly shared?: { readonly as: string }
  readonly sent?: string
  /**
   * Partial because textsIn keeps just the fields that arrived as texts, even those that a draft
   * must have.
   */
  readonly context?: Partial<FeedbackContext>
  readonly problem?: Partial<ProblemDetails>
}

export interface FeedbackRequest extends Supported {
  readonly release?: string
  readonly updatedAt: string
  readonly reports: number
}

interface FeedbackRelease {
  readonly number: string
  readonly state: string
  readonly title?: string
  readonly date?: string
}

export interface FeedbackContext extends Readonly<
  Record<'build' | 'core' | 'language' | 'platform', string>
> {
  readonly page?: string
  readonly scope?: string
}

/**
 * The optional texts follow the keys of FEEDBACK_LIMITS.problem, so a key added there is also a
 * field here and is let through by textsIn. The two left out are required and stand below.
 */
export interface ProblemDetails extends Readonly<
  Partial<Record<Exclude<keyof typeof FEEDBACK_LIMITS.problem, 'at' | 'where'>, string>>
> {
  readonly where: string
  readonly at: string
}

/** What somebody sends. */
export interface FeedbackDraft {
  readonly kind: FeedbackKind
  readonly title: string
  readonly body: string
  readonly context: FeedbackContext
  readonly problem?: ProblemDetails
  /** To be shared with the makers at once, with or without what went wrong. */
  readonly share?: { readonly details: boolean }
}

/**
 * The kind says in which of the two lists of the board the id is to be looked up.
 */
export interface VoteTarget {
  readonly kind: 'item' | 'request'
  readonly id: string
}

/** Reads what a server has sent; nothing where it is no board. */
export function boardIn(value: unknown): FeedbackBoard | undefined {
  const said = recordOf(value)
  const unread = countIn(said.unread)
  const lists = [said.items, said.requests, said.releases]
  // Empty lists make a valid board, but a missing one does not, nor does an unread count such as
  // -1 or "2". Without this check, listIn would turn a missing list into an empty one and any
  // answer would pass for an empty board.
  if (unread === undefined || !lists.every(Array.isArray)) return undefined
  return given({
    items: listIn(said.items, itemIn),
    requests: listIn(said.requests, requestIn),
    releases: listIn(said.releases, releaseIn),
    unread,
    administrator: said.administrator === true,
    sharing: textIn(said.sharing),
    enrolment: textIn(said.enrolment),
    mayShare: yesOrNoIn(said.mayShare),
    mayVote: yesOrNoIn(said.mayVote),
  })
}

/**
 * Keeps a spoken false apart from silence: mayVote is false where the server said so and undefined
 * where it said nothing. The administrator flag makes no such difference.
 */
const yesOrNoIn = (value: unknown) => (typeof value === 'boolean' ? value : undefined)

export function itemIn(value: unknown): FeedbackItem | undefined {
  const said = recordOf(value)
  const item = supportedIn(said)
  if (!item) return undefined
  // Mapping loses the fixed length of the list, so the cast gives the three names their types
  // back.
  const [author, request, shared] = [said.author, said.request, said.shared].map(recordOf) as [
    JsonRecord,
    JsonRecord,
    JsonRecord,
  ]
  // These two texts decide whether their whole objects exist: a request without a title is left
  // out even if it has a status, and so is a share without its name.
  const title = textIn(request.title)
  const as = textIn(shared.as)
  // A kind that this build does not know becomes 'question', so the item still shows up in the
  // list instead of being lost.
  return given({
    ...item,
    kind: FEEDBACK_KINDS.find((kind) => kind === said.kind) ?? 'question',
    author: { you: author.you === true, name: textIn(author.name) ?? '' },
    createdAt: textIn(said.createdAt) ?? '',
    unread: said.unread === true,
    reply: textIn(said.reply),
    repliedAt: textIn(said.repliedAt),
    request:
      title === undefined
        ? undefined
        : given({ title, status: textIn(request.status) ?? '', release: textIn(request.release) }),
    shared: as === undefined ? undefined : { as },
    sent: textIn(said.sent),
    context: textsIn(said.context, FEEDBACK_LIMITS.context),
    problem: textsIn(said.problem, FEEDBACK_LIMITS.problem),
  })
}

function requestIn(value: unknown): FeedbackRequest | undefined {
  const said = recordOf(value)
  const request = supportedIn(said)
  // Without an id and a title there is no request, and listIn then leaves it out. A missing count
  // of reports reads as 0.
  return (
    request &&
    given({
      ...request,
      release: textIn(said.release),
      updatedAt: textIn(said.updatedAt) ?? '',
      reports: countIn(said.reports) ?? 0,
    })
  )
}

function releaseIn(value: unknown): FeedbackRelease | undefined {
  const said = recordOf(value)
  // The number is a text such as "2.1"; a release that sends the numeric 2 does not read and is
  // dropped.
  const [number, state] = [textIn(said.number), textIn(said.state)]
  if (number === undefined || state === undefined) return undefined
  return given({ number, state, title: textIn(said.title), date: textIn(said.date) })
}

/**
 * Only the id and the title are indispensable. With { id: 'a', title: 'T', votes: -2 } the body
 * and status become empty texts, votes becomes 0 and voted false.
 */
function supportedIn(said: JsonRecord): Supported | undefined {
  const [id, title] = [textIn(said.id), textIn(said.title)]
  if (id === undefined || title === undefined) return undefined
  return {
    id,
    title,
    body: textIn(said.body) ?? '',
    status: textIn(said.status) ?? '',
    votes: countIn(said.votes) ?? 0,
    voted: said.voted === true,
  }
}

/** The texts among the fields that are known. */
function textsIn<Field extends string>(
  value: unknown,
  fields: Readonly<Record<Field, number>>,
): Partial<Record<Field, string>> | undefined {
  // Only the names in the limits count here, not their numbers. Asking for own fields keeps a name
  // that every object inherits, such as "constructor", from passing as known.
  const known = Object.entries(recordOf(value)).filter(
    ([field, text]) => Object.hasOwn(fields, field) && typeof text === 'string',
  )
  // An empty result becomes undefined, so a context or problem that is present holds at least one
  // text.
  return known.length > 0 ? (Object.fromEntries(known) as Partial<Record<Field, string>>) : undefined
}
