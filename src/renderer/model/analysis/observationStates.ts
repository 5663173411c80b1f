import type { Cause } from '../kinds/cause.ts'
import type { Observation, ObservationEvent, ObservationTone } from '../kinds/observation.ts'
import { isDay } from '../kinds/storedDays.ts'

type Toned = Pick<Observation, 'tone' | 'bright'>
type Past = Pick<Observation, 'history'>

export function toneOf({ tone, bright }: Toned): ObservationTone {
  return tone ?? (bright === true ? 'bright' : 'neutral')
}

export function isBright(observation: Toned): boolean {
  return toneOf(observation) === 'bright'
}

/** Whether two tones may stand for one thing seen: a problem never goes with a bright spot. */
export function tonesMerge(observation: Toned, { tone }: { readonly tone: ObservationTone }): boolean {
  const own = toneOf(observation)
  return own === tone || own === 'neutral' || tone === 'neutral'
}

export function isArchived({ archived }: Pick<Observation, 'archived'>): boolean {
  return archived === true
}

export function isNoted({ noted }: Pick<Observation, 'noted'>): boolean {
  return noted === true
}

export function isMerged({ history }: Past): boolean {
  return mergedInto(history) !== undefined
}

/** The event that names the record into which this one was merged, for observations and causes alike. */
export function mergedInto<E extends { readonly kind: string }>(history: readonly E[] = []): E | undefined {
  return history.findLast(({ kind }) => kind === 'merged')
}

function lastMove(history: readonly ObservationEvent[]): ObservationEvent | undefined {
  return history.findLast(({ kind }) => kind === 'moved' || kind === 'movedIn')
}

/** Whether only its tombstone is left here. */
export function isMoved({ history }: Past): boolean {
  return lastMove(history)?.kind === 'moved'
}

export interface MovedTo {
  readonly id: string
  readonly scope: string
  readonly number?: number
  readonly date: string
}

/** Where an observation lives on that moved away. */
export function movedTo(history: readonly ObservationEvent[]): MovedTo | undefined {
  const move = lastMove(history)
  if (move?.kind !== 'moved' || move.scope === undefined) return undefined
  const { id = '', scope, number, date } = move
  return { id, scope, ...(number !== undefined && { number }), date }
}

/** The observation that took in another one, of the scope given when that is another scope. */
export function absorbedBy(
  observations: readonly Observation[],
  id: string,
  scope?: string,
): Observation | undefined {
  return observations.find(({ history }) => hasAbsorbed(history, id, scope))
}

export function causeAbsorbedBy(causes: readonly Cause[], id: string): Cause | undefined {
  return causes.find(({ history }) => hasAbsorbed(history, id))
}

export function hasAbsorbed(
  history: readonly { readonly kind: string; readonly id?: string; readonly scope?: string }[] = [],
  id: string,
  scope?: string,
): boolean {
  return history.some((event) => event.kind === 'absorbed' && event.id === id && event.scope === scope)
}

/** Whether it still takes part in the analysis. */
export function isLiveObservation(observation: Observation): boolean {
  return !isMerged(observation) && !isArchived(observation) && !isMoved(observation)
}

export function liveObservations(observations: readonly Observation[]): Observation[] {
  return observations.filter(isLiveObservation)
}

/** What is wrong with a day on which it is said to have been seen again. */
export function seenDayProblem(
  { date }: Pick<Observation, 'date'>,
  day: string,
  today: string,
): 'future' | 'beforeFirst' | undefined {
  if (day > today) return 'future'
  return isDay(date) && day < seenFrom(date, today) ? 'beforeFirst' : undefined
}

/** The first day that can be said: it may still be yesterday where somebody sees again what was first seen today. */
export function seenFrom(firstSeen: string, today: string): string {
  return firstSeen < today ? firstSeen : today
}
