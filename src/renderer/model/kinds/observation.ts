import { OBSERVATION_IMPACTS, OBSERVATION_TONES } from '#shared/vocabulary.ts'

import type { PersonReference } from './personReference.ts'

export const OBSERVATION_EVENT_KINDS = [
  'recorded',
  'seen',
  'shared',
  'unshared',
  'absorbed',
  'merged',
  'archived',
  'restored',
  'moved',
  'movedIn',
  'noted',
  'unnoted',
] as const

export type ObservationImpact = (typeof OBSERVATION_IMPACTS)[number]
export type ObservationTone = (typeof OBSERVATION_TONES)[number]
type ObservationEventKind = (typeof OBSERVATION_EVENT_KINDS)[number]

/** Something that was seen, in neutral words. */
export interface Observation {
  readonly id: string
  readonly number: number
  readonly title: string
  /** The day it was first seen. */
  readonly date: string
  readonly where?: string
  /** The elements it is about. */
  readonly about?: readonly string[]
  readonly by?: PersonReference
  readonly impact: ObservationImpact
  /** Absent when it is neutral. */
  readonly tone?: Exclude<ObservationTone, 'neutral'>
  /** What older records say in place of a bright tone. */
  readonly bright?: boolean
  /** Read from older records only; nothing is shared any more. */
  readonly shared?: boolean
  /** Written once, from whoever recorded it. */
  readonly recordedBy?: Recorder
  /** How often it was seen. */
  readonly seen: number
  /** Out of the analysis, kept as history. */
  readonly archived?: true
  /** Read, and wants no cause. */
  readonly noted?: true
  /** Markdown. */
  readonly body: string
  /** Oldest first. */
  readonly history: readonly ObservationEvent[]
}

export interface Recorder {
  readonly name?: string
  readonly account?: string
  readonly person?: string
  /** The agent through which it was recorded. */
  readonly via?: string
}

export interface ObservationEvent {
  readonly date: string
  readonly kind: ObservationEventKind
  /** The other observation of a merge or a move, with its scope when that is another one. */
  readonly id?: string
  readonly scope?: string
  readonly seen?: number
  readonly number?: number
  readonly note?: string
}
