import { recordOf } from '#shared/files/jsonRecord.ts'
import { given } from '#shared/given.ts'
import { listeners } from '#shared/listeners.ts'
import {
  boardIn,
  type FeedbackBoard,
  type FeedbackDraft,
  type FeedbackItem,
  itemIn,
  type VoteTarget,
} from '#shared/protocol/feedbackBoard.ts'
import { textIn } from '#shared/protocol/readFields.ts'
import { FEEDBACK_ROUTES } from '#shared/protocol/serverRules.ts'

import type { Report } from '../connect/connectAsking.ts'
import type { AskedServer } from '../copy/ask.ts'
import { askJson, type JsonAnswer } from '../copy/askJson.ts'
import { withAnswersRead, withItem, withVote } from './feedbackBoard.ts'

/** What people say to those who run a server. Nothing of it is kept here beyond the page. */
export interface FeedbackClient {
  /** The newest board, also while later readings fail. */
  now(): FeedbackBoard | undefined
  state(): FeedbackState
  /** When the board was read, in milliseconds; 0 before that. */
  readAt(): number
  ask(): Promise<void>
  give(draft: FeedbackDraft): Promise<Given>
  /** Shown at once; answers whether the server took it. */
  vote(target: VoteTarget, on: boolean): Promise<boolean>
  /** With the makers of the app. Answers why it was refused. */
  share(item: string, on: boolean, details?: boolean): Promise<string | undefined>
  /** The person has read the answers to what they wrote. */
  read(): Promise<void>
  /** Somebody else is signed in now, or nobody. */
  forget(): void
  onChange(listener: () => void): () => void
}

/** `absent`: the server takes no feedback. `nobody`: who asks is not signed in. */
type FeedbackState = 'absent' | 'failed' | 'noRole' | 'nobody' | 'ready' | 'unknown'

/** A refusal is a text key or a word of the server, with the field that it is about. */
type Given = { readonly item: FeedbackItem } | { readonly refused: string; readonly field?: string }

export interface FeedbackClientSettings extends Pick<AskedServer, 'fetch' | 'origin'> {
  readonly report: Report
  readonly now?: () => number
}

const NOT_HERE: ReadonlyMap<unknown, FeedbackState> = new Map([
  [401, 'nobody'],
  [403, 'noRole'],
  [404, 'absent'],
])

export function feedbackClient({
  report,
  now = Date.now,
  ...server
}: FeedbackClientSettings): FeedbackClient {
  const changed = listeners()
  let board: FeedbackBoard | undefined
  let state: FeedbackState = 'unknown'
  let readAt = 0
  /** Of several answers under way only the one asked for last stands. */
  let turn = 0
  /** Moves on with each board of the server, and with whoever it is shown to. */
  let edition = 0

  function hold(next: FeedbackBoard | undefined, is = state) {
    board = next
    state = is
    changed.tell()
  }

  /** Answers whether the server has sent a board. */
  function lands({ ok, body }: JsonAnswer, mine: number): boolean {
    const next = ok ? boardIn(body) : undefined
    if (next && mine === turn) {
      edition++
      readAt = now()
      hold(next, 'ready')
    }
    return next !== undefined
  }

  function failed(message: string, { status, cause }: JsonAnswer, level: 'info' | 'warn' = 'warn') {
    report({ level, message: status === undefined ? message : `${message}: ${status}`, cause })
  }

  /** What never reached the server was not refused by it; of the rest it says why. */
  function notTaken(what: string, lost: string, { ok, status, body, cause }: JsonAnswer) {
    const why = textIn(recordOf(body).refused)
    const refused = `was refused: ${status}${why === undefined ? '' : ` ${why}`}`
    report({ level: 'warn', message: `${what} ${ok || status === undefined ? lost : refused}`, cause })
  }

  const client: FeedbackClient = {
    now: () => board,
    state: () => state,
    readAt: () => readAt,
    onChange: changed.add,

    async ask() {
      const mine = ++turn
      const answer = await askJson(server, FEEDBACK_ROUTES.board)
      if (mine !== turn || lands(answer, mine)) return
      const instead = NOT_HERE.get(answer.status)
      if (!instead) failed('the feedback board could not be read', answer)
      hold(instead ? undefined : board, instead ?? 'failed')
    },

    async give(draft) {
      const answer = await askJson(server, FEEDBACK_ROUTES.give, draft)
      const item = answer.ok ? itemIn(answer.body) : undefined
      if (!item) {
        notTaken('what the person wrote', 'could not be sent', answer)
        return refusalIn(answer)
      }
      if (board) hold(withItem(board, item))
      void client.ask()
      return { item }
    },

    async vote(target, on) {
      const mine = ++turn
      if (board) hold(withVote(board, target, on))
      const shown = edition
      const answer = await askJson(server, FEEDBACK_ROUTES.vote, { target, on })
      if (lands(answer, mine)) return true
      failed('a vote did not get there', answer)
      // On a newer board, or on that of another person, there is nothing of it to undo.
      if (board && shown === edition) hold(withVote(board, target, !on))
      void client.ask()
      return false
    },

    async share(item, on, details) {
      const mine = ++turn
      const told = given({ item, on, details: on ? details : undefined })
      const answer = await askJson(server, FEEDBACK_ROUTES.share, told)
      if (lands(answer, mine)) return undefined
      notTaken('a share', 'did not get there', answer)
      return refusalIn(answer).refused
    },

    async read() {
      if (!board?.unread) return
      const mine = ++turn
      hold(withAnswersRead(board))
      const answer = await askJson(server, FEEDBACK_ROUTES.read, {})
      if (!lands(answer, mine)) failed('the answers could not be marked read', answer, 'info')
    },

    forget() {
      turn++
      edition++
      readAt = 0
      hold(undefined, 'unknown')
    },
  }
  return client
}

function refusalIn({ body }: JsonAnswer): { readonly refused: string; readonly field?: string } {
  const { refused, field } = recordOf(body)
  return given({ refused: textIn(refused) ?? 'unreachable', field: textIn(field) })
}
