import type { Observation } from '#renderer/model/kinds/observation.ts'
import { type FindRecorder, recorderInCopy } from '#renderer/model/people/recorder.ts'
import { withoutNames } from '#renderer/model/people/registerEntry.ts'
import type { CarriedPeople, CarriedScope } from '#renderer/model/repositories/interchange.ts'
import type { PeopleListing } from '#renderer/model/repositories/peopleRepository.ts'

import { withoutSignedNames } from '../folderFormat/records/decisionFile.ts'

interface CopyOfPeople {
  /** Whom to carry; everybody when absent. */
  readonly named?: Iterable<string>
  readonly nameless: boolean
}

/** The register as it travels. Whoever was removed is always told, so that no older copy brings them back. */
export function peopleInCopy(
  { people, removed, distinct }: PeopleListing,
  { named = people.map(({ id }) => id), nameless }: CopyOfPeople,
): CarriedPeople {
  const mergedInto = new Map(people.map((entry) => [entry.id, entry.mergedInto]))
  const wanted = new Set<string>()
  for (const id of named) {
    for (let next: string | undefined = id; next && !wanted.has(next); next = mergedInto.get(next)) {
      wanted.add(next)
    }
  }
  const carried = people.filter(({ id }) => wanted.has(id))
  return {
    people: nameless ? withoutNames(carried) : carried,
    removed,
    distinct: distinct.filter(({ a, b }) => wanted.has(a) && wanted.has(b)),
  }
}

/** A scope that says of people what a copy for others may say. */
export function scopeInCopy(
  scope: CarriedScope,
  how: { readonly nameless: boolean; readonly recorder: FindRecorder | undefined },
): CarriedScope {
  const { decisions, observations } = scope.model
  const model = {
    ...scope.model,
    ...(decisions && how.nameless && { decisions: withoutSignedNames(decisions) }),
    ...(observations && { observations: observations.map((each) => observationInCopy(each, how)) }),
  }
  return { ...scope, model }
}

function observationInCopy(
  observation: Observation,
  how: { readonly nameless: boolean; readonly recorder: FindRecorder | undefined },
): Observation {
  const { recordedBy, ...rest } = observation
  if (!recordedBy) return observation
  const copied = recorderInCopy(recordedBy, how)
  return copied ? { ...rest, recordedBy: copied } : rest
}
