import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'

import { useRoadmap } from './roadmapContext.ts'

/** What a line is called: by its words, or else by its ends. */
export function useConnectionName(): (relation: Relation) => string {
  const { t } = useStrings()
  const { held } = useRoadmap()
  const nameOf = (id: string) => held.get(id)?.name ?? id
  return ({ label, sourceId, targetId }) =>
    label || t('roadmap.connectionName', { from: nameOf(sourceId), to: nameOf(targetId) })
}
