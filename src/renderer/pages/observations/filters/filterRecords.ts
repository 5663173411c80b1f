/*
 * Flattens the observations, causes, solutions and experiments of several scopes into one list of
 * uniform records to be searched, narrowed and counted. Keys are built relative to the open scope
 * `here`, so they can be matched with the links of the picture. How people are named and which
 * observations are one's own is passed in, which keeps the conversion free of React.
 */
import { isRootCause } from '#renderer/model/analysis/causes.ts'
import {
  causeLabel,
  formatExperimentNumber,
  formatObservationNumber,
  formatSolutionNumber,
} from '#renderer/model/analysis/labels.ts'
import { isArchived, toneOf } from '#renderer/model/analysis/observationStates.ts'
import { isLive } from '#renderer/model/analysis/solutions.ts'
import type { Observation, ObservationTone } from '#renderer/model/kinds/observation.ts'
import type { PersonReference } from '#renderer/model/kinds/personReference.ts'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'

import { absorbedKeys } from '../analysis/pictureLinks.ts'
import { experimentKey, pictureKey, solutionKey } from '../analysis/recordKeys.ts'

/** A record as the filters see it. */
export interface FilterRecord {
  readonly key: string
  readonly scope: string
  readonly kind: 'cause' | 'experiment' | 'observation' | 'root' | 'solution'
  /** It counts among those that are shown, and among all. */
  readonly counted: boolean
  /** What a search looks through. */
  readonly text: readonly (string | undefined)[]
  /**
   * Like `mine` and `about`, this is set on observations alone; the other kinds leave it
   * undefined.
   */
  readonly tone?: ObservationTone
  readonly mine?: boolean
  readonly about?: readonly string[]
}

interface People {
  named(reference: PersonReference | undefined): string
  isMine(observation: Observation): boolean
}

export function filterRecords(
  scopes: readonly IndexedAnalysis[],
  here: string,
  { named, isMine }: People,
): FilterRecord[] {
  // Compared by picture key, not by bare id. An absorbed observation stays in the list and is
  // merely not counted, as is an archived one.
  const gone = absorbedKeys(scopes, here)
  return scopes.flatMap(({ scope, observations, causes, solutions, experiments }): FilterRecord[] => {
    // Seen from `sales`, the observation `queue` of `sales/shop` becomes `sales/shop#queue`, while
    // `late` of `sales` itself stays `late`.
    const key = (id: string) => pictureKey(here, scope, id)
    return [
      ...observations.map((observation): FilterRecord => {
        const { id, number, title, where, by, body, about } = observation
        return {
          key: key(id),
          scope,
          kind: 'observation',
          counted: !gone.has(key(id)) && !isArchived(observation),
          text: [formatObservationNumber(number), title, where, named(by), body],
          tone: toneOf(observation),
          mine: isMine(observation),
          ...(about && { about }),
        }
      }),
      ...causes.map((cause): FilterRecord => {
        const { id, title, body } = cause
        const kind = isRootCause(cause) ? 'root' : 'cause'
        return { key: key(id), scope, kind, counted: true, text: [causeLabel(cause), title, body] }
      }),
      ...solutions.map((solution): FilterRecord => {
        const { id, number, title, body } = solution
        const text = [formatSolutionNumber(number), title, body]
        // The kind goes into the id first and the scope around it second; swapping the two calls
        // would give keys that no link uses.
        return { key: key(solutionKey(id)), scope, kind: 'solution', counted: isLive(solution), text }
      }),
      ...experiments.map(({ id, number, title, hypothesis, measure, by, body }): FilterRecord => {
        const text = [formatExperimentNumber(number), title, hypothesis, measure, named(by), body]
        // Experiments can be found and shown, but they never add to the counts.
        return { key: key(experimentKey(id)), scope, kind: 'experiment', counted: false, text }
      }),
    ]
  })
}
