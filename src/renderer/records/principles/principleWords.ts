/*
 * Maps the coded values of principles and citations to translation keys, which become words once
 * they go through `t`. The tables are typed by the unions of the model, so a value added there
 * fails the type check until it has a key here. Values read from a file may lie outside those
 * unions; wordOf takes them as plain strings.
 */
import type { CitationStance } from '#renderer/model/kinds/citation.ts'
import type { Aspect, Principle } from '#renderer/model/kinds/principle.ts'
import type { CitationRefusal } from '#renderer/model/principles/citationRefusal.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/**
 * Demands a key for each member of the union, but types the entries as plain strings, so any of
 * these tables can be handed to wordOf.
 */
type Words<Value extends string> = Readonly<Record<Value, string>>

export const STANCE_WORD: Words<CitationStance> = {
  supports: 'principles.stanceSupports',
  deviates: 'principles.stanceDeviates',
  holds: 'principles.stanceHolds',
  chafes: 'principles.stanceChafes',
  missing: 'principles.stanceMissing',
}

export const STANCE_TIP: Words<CitationStance> = {
  supports: 'principles.stanceSupportsTip',
  deviates: 'principles.stanceDeviatesTip',
  holds: 'principles.stanceHoldsTip',
  chafes: 'principles.stanceChafesTip',
  missing: 'principles.stanceMissingTip',
}

export const REGIME_WORD: Words<Principle['regime']> = {
  fixed: 'principles.regimeFixed',
  flexible: 'principles.regimeFlexible',
}

export const REGIME_SENTENCE: Words<Principle['regime']> = {
  fixed: 'principles.regimeFixedSentence',
  flexible: 'principles.regimeFlexibleSentence',
}

/** What the choice of a regime does. */
export const REGIME_EFFECT: Words<Principle['regime']> = {
  fixed: 'principles.regimeFixedEffect',
  flexible: 'principles.regimeFlexibleEffect',
}

export const PRINCIPLE_STATUS_WORD: Words<Principle['status']> = {
  candidate: 'principles.statusCandidate',
  accepted: 'principles.statusAccepted',
  retired: 'principles.statusRetired',
}

export const STATUS_SENTENCE: Words<Principle['status']> = {
  candidate: 'principles.statusCandidateSentence',
  accepted: 'principles.statusAcceptedSentence',
  retired: 'principles.statusRetiredSentence',
}

export const NATURE_WORD: Words<Aspect['nature']> = {
  design: 'principles.natureDesign',
  behaviour: 'principles.natureBehaviour',
}

/** They take the principle's printed number. */
export const REFUSAL_WORD: Words<CitationRefusal> = {
  principleFixed: 'principles.refusedFixed',
  principleRetired: 'principles.refusedRetired',
  reasonMissing: 'principles.refusedReason',
  stanceNotHere: 'principles.refusedStance',
}

/** The word of a value from a file, which another version may have written: one that is not known shows as itself. */
export function wordOf(words: Readonly<Record<string, string>>, value: string, t: Translate): string {
  // Asks for own keys, as a value such as “toString” would otherwise find an inherited function
  // and hand it to `t`. With PRINCIPLE_STATUS_WORD, “accepted” is translated from
  // principles.statusAccepted, while “paused” comes back as “paused”.
  return Object.hasOwn(words, value) ? t(words[value] ?? value) : value
}
