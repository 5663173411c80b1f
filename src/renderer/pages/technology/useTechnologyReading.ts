import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { TechnologyLandscape } from '#renderer/model/technology/landscape.ts'
import { technologyLandscape } from '#renderer/model/technology/technologyLandscape.ts'
import { technologyElsewhere } from '#renderer/model/treeIndex/technologyElsewhere.ts'
import { namesOfScopes } from '#renderer/records/scopeFields/namesOfScopes.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

/** What uses and runs on what, as the open scope and the others say it on the day of a view. */
export function useTechnologyReading({ id, name, asOf }: StoredDiagram): TechnologyLandscape {
  const { t } = useStrings()
  const { elements, relations } = useScopeSession().model
  const { organisation, todayDay, tree } = useParts()
  const scope = useScopeUp()
  const { index } = tree
  const day = asOf ?? todayDay
  return useMemo(() => {
    const nameOf = namesOfScopes(organisation.tree, t)
    const others = technologyElsewhere({ index, scope, elements, nameOf })
    return technologyLandscape({ elements, relations }, { id, name }, { ...others, day })
  }, [elements, relations, id, name, day, index, scope, organisation.tree, t])
}
