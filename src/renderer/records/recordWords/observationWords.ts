/*
 * Holds the translation keys for the coded values of observations and for their archived mark.
 * `satisfies` makes the type check fail when a value lacks its key or a key has no value, while
 * `as const` keeps the exact key strings as types.
 */
import type {
  ObservationEvent,
  ObservationImpact,
  ObservationTone,
} from '#renderer/model/kinds/observation.ts'

export const IMPACT_LABEL = {
  minor: 'observation.impactMinor',
  major: 'observation.impactMajor',
  critical: 'observation.impactCritical',
} as const satisfies Readonly<Record<ObservationImpact, string>>

export const TONE_WORD = {
  bright: 'observation.bright',
  neutral: 'observation.neutral',
  problem: 'observation.problem',
} as const satisfies Readonly<Record<ObservationTone, string>>

/**
 * Has the same tones as TONE_WORD, so a new tone needs an entry in both.
 */
export const TONE_TIP = {
  bright: 'observation.brightTip',
  neutral: 'observation.neutralTip',
  problem: 'observation.problemTip',
} as const satisfies Readonly<Record<ObservationTone, string>>

/**
 * A single key rather than a table, which recordWords.test.ts allows for when it gathers the keys.
 */
export const ARCHIVED_LABEL = 'observation.archivedMark'

/** What the history of an observation tells. */
export const EVENT_LABEL = {
  recorded: 'observation.eventRecorded',
  seen: 'observation.eventSeen',
  shared: 'observation.eventShared',
  unshared: 'observation.eventUnshared',
  absorbed: 'observation.eventAbsorbed',
  merged: 'observation.eventMerged',
  archived: 'observation.eventArchived',
  restored: 'observation.eventRestored',
  moved: 'observation.eventMoved',
  movedIn: 'observation.eventMovedIn',
  noted: 'observation.eventNoted',
  unnoted: 'observation.eventUnnoted',
} as const satisfies Readonly<Record<ObservationEvent['kind'], string>>
