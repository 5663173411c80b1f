import { recordOf } from '#shared/files/jsonRecord.ts'
import { listeners } from '#shared/listeners.ts'
import {
  type EarnedBadge,
  figuresIn,
  type LessonMove,
  type ProgressAnswer,
  type ProgressFigures,
  progressIn,
} from '#shared/protocol/progressAnswer.ts'
import { ME_ROUTES } from '#shared/protocol/serverRules.ts'

import type { Report } from '../../connect/connectAsking.ts'
import type { AskedServer } from '../../copy/ask.ts'
import { askJson, type JsonAnswer } from '../../copy/askJson.ts'
import { seenBadges, type SeenBadgesSettings } from './seenBadges.ts'

/** What the server knows of one person's learning, and what they do about it. */
export interface ProgressClient {
  now(): ProgressAnswer | undefined
  /** The newest reading went wrong; what was read before still stands. */
  failed(): boolean
  /** This server keeps no progress of whoever is here. */
  absent(): boolean
  ask(): Promise<void>
  /** Each of these answers whether the server took it. */
  move(move: LessonMove): Promise<boolean>
  accept(challenge: string): Promise<boolean>
  hideScoring(hidden: boolean): Promise<boolean>
  figures(): Promise<ProgressFigures | undefined>
  /** The badges that the person has not seen yet. */
  fresh(): readonly string[]
  seen(): void
  /** The badges just earned, until they are dismissed. */
  toast(): readonly string[] | undefined
  dismiss(): void
  /** The server says that something has moved. */
  heard(badges: readonly string[]): void
  /** Somebody else is signed in now, or nobody. */
  forget(): void
  onChange(listener: () => void): () => void
}

export interface ProgressClientSettings extends SeenBadgesSettings, Pick<AskedServer, 'fetch'> {
  readonly report: Report
  /** The server did not take what the person did, nor said how things stand instead: they can do it again. */
  onNotTaken?(): void
}

const CONFLICT = 409

export function progressClient({ report, onNotTaken, ...settings }: ProgressClientSettings): ProgressClient {
  const changed = listeners()
  const mark = seenBadges(settings)
  let answer: ProgressAnswer | undefined
  let outcome: 'absent' | 'failed' | 'read' | undefined
  let toast: readonly string[] | undefined
  /** Of several answers under way only the one asked for last stands. */
  let turn = 0

  function hold(next: ProgressAnswer | undefined, is: typeof outcome) {
    answer = next
    outcome = is
    changed.tell()
  }

  function failed(message: string, { status, cause }: JsonAnswer) {
    report({ level: 'warn', message: status === undefined ? message : `${message}: ${status}`, cause })
  }

  async function tell(what: string, route: string, told: object): Promise<boolean> {
    const mine = ++turn
    const said = await askJson(settings, route, told)
    // A page in place of an answer comes from something on the way, such as a proxy.
    const isTaken = said.ok && said.body !== undefined
    const isLost = said.ok || said.status === undefined
    if (!isTaken) failed(`${what} ${isLost ? 'could not be sent' : 'was refused'}`, said)
    // With a refusal comes how things stand instead.
    const next = said.ok || said.status === CONFLICT ? answerIn(said.body) : undefined
    if (next && mine === turn) hold(next, 'read')
    if (!next && !isTaken) onNotTaken?.()
    return isTaken
  }

  const client: ProgressClient = {
    now: () => answer,
    failed: () => outcome === 'failed',
    absent: () => outcome === 'absent',
    toast: () => toast,
    onChange: changed.add,

    async ask() {
      const mine = ++turn
      const said = await askJson(settings, ME_ROUTES.progress)
      if (mine !== turn) return
      const next = said.ok ? progressIn(said.body) : undefined
      if (next) {
        // What was earned before this browser ever asked is not new.
        if (mark.until() === undefined) mark.keep(newestOf(next.badges))
        return hold(next, 'read')
      }
      if (said.status === 401 || said.status === 404) return hold(undefined, 'absent')
      failed('your progress could not be read', said)
      return hold(answer, 'failed')
    },

    move: (move) => tell('a move in a learning path', ME_ROUTES.lesson, move),
    accept: (challenge) => tell('accepting a challenge', ME_ROUTES.challenge, { move: 'accept', challenge }),
    hideScoring: (hidden) => tell('hiding scoring', ME_ROUTES.scoring, { hidden }),

    async figures() {
      const said = await askJson(settings, ME_ROUTES.figures)
      const figures = said.ok ? figuresIn(said.body) : undefined
      if (!figures) failed('the figures of your progress could not be read', said)
      return figures
    },

    fresh() {
      const until = mark.until()
      const earned = until === undefined ? [] : (answer?.badges ?? [])
      return earned.filter(({ at }) => at > until!).map(({ badge }) => badge)
    },
    seen() {
      if (!answer || newestOf(answer.badges) <= (mark.until() ?? -1)) return
      mark.keep(newestOf(answer.badges))
      changed.tell()
    },

    heard(badges) {
      if (badges.length > 0) toast = badges
      changed.tell()
      void client.ask()
    },
    dismiss() {
      if (!toast) return
      toast = undefined
      changed.tell()
    },
    forget() {
      turn++
      toast = undefined
      hold(undefined, undefined)
    },
  }
  return client
}

const newestOf = (badges: readonly EarnedBadge[]) => Math.max(0, ...badges.map(({ at }) => at))

const answerIn = (body: unknown) => progressIn(body) ?? progressIn(recordOf(body).answer)
