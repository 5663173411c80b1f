import { explainedBy } from '../analysis/causeLinks.ts'
import { liveCauses } from '../analysis/causes.ts'
import { causeLabel, formatObservationNumber } from '../analysis/labels.ts'
import { isLiveObservation, liveObservations } from '../analysis/observationStates.ts'
import type { Finding } from '../checks/finding.ts'
import type { Cause } from '../kinds/cause.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import type { TreeIndex } from '../treeIndex/treeIndex.ts'

/** The observations about elements that their scope no longer holds. */
export function observationsAboutGone(
  scope: string,
  { observations = [] }: Pick<StoredModel, 'observations'>,
  held: ReadonlySet<string>,
  index: Pick<TreeIndex, 'lookup'>,
): readonly Finding[] {
  return liveObservations(observations).flatMap(({ id, number, title, about = [] }) =>
    about
      .filter((elementId) => !held.has(elementId))
      .map((elementId) => ({
        key: 'check.observationAboutGone' as const,
        scope,
        id,
        name: `${formatObservationNumber(number)} ${title}`,
        fields: ['observation', id, elementId],
        detail: index.lookup(elementId)?.name ?? elementId,
      })),
  )
}

/** The causes that explain an observation of a scope below, which a cause kept there should do. */
export function causesOverObservationsBelow(
  scope: string,
  { causes = [] }: Pick<StoredModel, 'causes'>,
  index: Pick<TreeIndex, 'analysisBelow'>,
): readonly Finding[] {
  const below = new Map(index.analysisBelow(scope).map((analysis) => [analysis.scope, analysis]))
  const named = (cause: Cause) => `${causeLabel(cause)} ${cause.title}`
  return liveCauses(causes).flatMap((cause) =>
    cause.explains.flatMap(({ id: explained, scope: at }): readonly Finding[] => {
      const analysis = at === undefined ? undefined : below.get(at)
      const observation = analysis?.observations.find(({ id }) => id === explained)
      if (!analysis || !observation || !isLiveObservation(observation)) return []

      const [local] = explainedBy(analysis.causes, explained)
      return [
        {
          key: 'check.causeExplainsObservationBelow',
          scope,
          id: cause.id,
          name: named(cause),
          scopes: [analysis.scope],
          fields: local ? [explained, local.id] : [explained],
          ...(local && { detail: named(local) }),
        },
      ]
    }),
  )
}
