import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { technologyElsewhere } from '#renderer/model/treeIndex/technologyElsewhere.ts'
import { namesOfScopes } from '#renderer/records/scopeFields/namesOfScopes.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

/** What other scopes say of the technology among these elements. The same until something in it changes. */
export function useTechnologyElsewhere(elements: readonly Element[]) {
  const { t } = useStrings()
  const { organisation, tree } = useParts()
  const scope = useScopeUp()
  const { index } = tree
  return useMemo(
    () => technologyElsewhere({ index, scope, elements, nameOf: namesOfScopes(organisation.tree, t) }),
    [index, scope, elements, organisation.tree, t],
  )
}
