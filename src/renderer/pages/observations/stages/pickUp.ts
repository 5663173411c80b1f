import { toneOf } from '#renderer/model/analysis/observationStates.ts'
import type { Observation, ObservationImpact } from '#renderer/model/kinds/observation.ts'

export const WEIGHT: Readonly<Record<ObservationImpact, number>> = { critical: 3, major: 2, minor: 1 }

/** What to take up first: what is good or bad, weighs more, was seen more often, and was written down last. */
export function byPickUp(one: Observation, other: Observation): number {
  return (
    Number(toneOf(one) === 'neutral') - Number(toneOf(other) === 'neutral') ||
    WEIGHT[other.impact] - WEIGHT[one.impact] ||
    other.seen - one.seen ||
    other.number - one.number
  )
}
