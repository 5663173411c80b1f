import { linkCause } from '#renderer/model/analysis/causeLinks.ts'
import { nextObservationNumber } from '#renderer/model/analysis/labels.ts'
import { type Analysis, newObservation, type NewObservation } from '#renderer/model/analysis/observations.ts'
import type { CauseStrength } from '#renderer/model/kinds/cause.ts'

import { addCauseLinked, type CauseDraft } from './causeFromDraft.ts'

/** A cause named while an observation is recorded: one that is there, or a new one. */
export type NamedCause =
  | { readonly kind: 'existing'; readonly id: string; readonly strength: CauseStrength }
  | { readonly kind: 'new'; readonly draft: CauseDraft }

interface Recorded extends Omit<NewObservation, 'id' | 'number'> {
  readonly causes?: readonly NamedCause[]
  makeId(prefix: string): string
}

/** Records an observation, with the causes that are known already. */
export function recordObservation(
  { observations, causes }: Analysis,
  { causes: named = [], makeId, ...fields }: Recorded,
): Analysis & { readonly id: string } {
  const id = makeId('ob')
  const { t } = fields
  const observation = newObservation({ ...fields, id, number: nextObservationNumber(observations) })
  const withCause = (held: Analysis['causes'], cause: NamedCause) =>
    cause.kind === 'new'
      ? addCauseLinked(held, { id: makeId('ca'), draft: cause.draft, explains: { id }, t })
      : linkCause(held, cause.id, { id, strength: cause.strength })
  return { id, observations: [...observations, observation], causes: named.reduce(withCause, causes) }
}
