import { useMemo } from 'react'

import type { Element } from '#renderer/model/kinds/element.ts'
import { technologyElsewhere } from '#renderer/model/treeIndex/technologyElsewhere.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

/** What other scopes say of the technology among these elements. The same until something in it changes. */
export function useTechnologyElsewhere(elements: readonly Element[]) {
  const nameOf = useScopeNames()
  const { tree } = useParts()
  const scope = useScopeUp()
  const { index } = tree
  return useMemo(
    () => technologyElsewhere({ index, scope, elements, nameOf }),
    [index, scope, elements, nameOf],
  )
}
