import type { Resolution } from '../pending/conflict.ts'
import type { PendingStep } from '../pending/pendingStep.ts'

/** How somebody's work on a server stands. */
export interface WorkStanding {
  readonly pending: readonly Pick<PendingStep, 'state'>[]
  readonly resolutions: readonly Pick<Resolution, 'scope'>[]
  /** How many steps were sent that would not outlive the page. */
  readonly notKept?: number
  /** Why the server takes nothing from this app, in its own words. */
  readonly refusal?: string | undefined
  /** Absent while it is not known. */
  readonly signedIn?: boolean | undefined
  /** How many conflicts remained though they were answered. */
  readonly unsettleable?: number
}

/** What needs a person most, and the sentence that says so. */
export interface Saying {
  readonly situation: 'conflict' | 'held' | 'notKept' | 'refused' | 'signedOut' | 'unsettleable' | 'waiting'
  readonly key: string
  readonly count: number
  /** In the server's own words. */
  readonly detail?: string
}

/** The most urgent first; nothing while all is well. */
export function sayingFor(standing: WorkStanding): Saying | undefined {
  const { pending, resolutions, notKept = 0, refusal, signedIn, unsettleable = 0 } = standing
  const waiting = pending.length
  if (signedIn === false) {
    return {
      situation: 'signedOut',
      key:
        waiting === 0
          ? 'hosted.work.signedOut.none'
          : oneOr(waiting, 'hosted.work.signedOut.one', 'hosted.work.signedOut.other'),
      count: waiting,
    }
  }
  if (refusal !== undefined) {
    const key =
      waiting === 0
        ? 'hosted.says.refused.none'
        : oneOr(waiting, 'hosted.work.refused.one', 'hosted.work.refused.other')
    return { situation: 'refused', key, count: waiting, detail: refusal }
  }
  const held = pending.filter(({ state }) => state === 'held').length
  const unsent = pending.filter(({ state }) => state !== 'held' && state !== 'sent').length
  const counted = [
    ['unsettleable', unsettleable, 'hosted.work.stuck.one', 'hosted.work.stuck.other'],
    ['conflict', resolutions.length, 'hosted.conflict.one', 'hosted.conflict.other'],
    ['notKept', notKept, 'hosted.work.notKept.one', 'hosted.work.notKept.other'],
    ['held', held, 'hosted.work.held.one', 'hosted.work.held.other'],
    ['waiting', unsent, 'hosted.work.waiting.one', 'hosted.work.waiting.other'],
  ] as const
  const first = counted.find(([, count]) => count > 0)
  if (!first) return undefined
  const [situation, count, one, other] = first
  return { situation, key: oneOr(count, one, other), count }
}

const oneOr = (count: number, one: string, other: string): string => (count === 1 ? one : other)
