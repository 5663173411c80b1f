import { useMemo } from 'react'

import type { RecordsDoor } from '#renderer/diagram/inspectors/element/inspectorArguments.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatObservationNumber } from '#renderer/model/analysis/labels.ts'
import { toneOf } from '#renderer/model/analysis/observationStates.ts'
import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import { STATUS_LABEL } from '#renderer/model/decisions/decisionStatus.ts'
import { recordsAbout } from '#renderer/model/references/recordsAbout.ts'
import { TONE_WORD } from '#renderer/records/recordWords/observationWords.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useWorkspace } from '../workspaceParts.ts'

/** What the inspector of an element tells of decisions and observations, with the way to each. */
export function useRecordsAbout(): RecordsDoor {
  const { t } = useStrings()
  const nameOfScope = useScopeNames()
  const { moves, tree } = useParts()
  const { project, session } = useWorkspace()
  const { decisions, observations } = session.model
  const { path: here } = project
  const { index } = tree
  const { go } = moves
  return useMemo(() => {
    const analyses = index.analyses()
    return {
      about(elementId) {
        const found = recordsAbout({ decisions, observations, analyses, here }, elementId)
        return {
          decisions: found.decisions.map(({ id, number, title, status }) => ({
            kind: 'decision',
            id,
            label: formatAdrNumber(number),
            title,
            status: t(STATUS_LABEL[status]),
          })),
          observations: found.observations.map(({ scope, observation }) => {
            const { id, number, title } = observation
            const tone = toneOf(observation)
            const label = formatObservationNumber(number)
            const said = { kind: 'observation', id, label, title, tone, status: t(TONE_WORD[tone]) } as const
            return scope === here ? said : { ...said, scope, where: nameOfScope(scope) }
          }),
          observationsAcross: analyses.length > 0,
        }
      },
      onOpen({ kind, id, scope = here }) {
        if (kind === 'decision') go({ page: 'decisions', id }, { over: true })
        else go({ scope, page: 'observations', id }, { over: scope === here })
      },
    }
  }, [index, decisions, observations, here, nameOfScope, go, t])
}
