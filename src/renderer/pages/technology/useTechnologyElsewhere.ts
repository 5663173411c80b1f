import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { technologyElsewhere } from '#renderer/model/treeIndex/technologyElsewhere.ts'
import { namesOfScopes } from '#renderer/records/scopeFields/namesOfScopes.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

/** What other scopes say of the technology that the open one uses. The same until something in it changes. */
export function useTechnologyElsewhere() {
  const { t } = useStrings()
  const { elements } = useScopeSession().model
  const { organisation, tree } = useParts()
  const scope = useScopeUp()
  const { index } = tree
  return useMemo(
    () => technologyElsewhere({ index, scope, elements, nameOf: namesOfScopes(organisation.tree, t) }),
    [index, scope, elements, organisation.tree, t],
  )
}
