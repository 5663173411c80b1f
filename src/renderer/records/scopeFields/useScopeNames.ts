import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { withoutTimes } from '#renderer/model/treeIndex/scopeTree.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { namesOfScopes } from './namesOfScopes.ts'

/** What a scope is called on the screen; the same function until a name or the language changes. */
export function useScopeNames(): (path: string) => string {
  const { t } = useStrings()
  const tree = withoutTimes(useParts().organisation.tree)
  return useMemo(() => namesOfScopes(tree, t), [tree, t])
}
