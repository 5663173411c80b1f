import { useMemo } from 'react'

import type { SearchSource } from '#renderer/model/search/ranking.ts'
import type { SearchedModel } from '#renderer/model/search/recordIndex.ts'
import { treeSources } from '#renderer/model/search/treeSources.ts'
import { useFrame, useFrameStore, useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useWholeScopes } from './useWholeScopes.ts'

const NOTHING: SearchedModel = {}

/** What a search from the present place goes through: the open scope as it stands now, then all others. */
export function useSearchSources(): readonly SearchSource[] {
  const path = useScopeUp()
  const session = useFrame(useFrameStore(), 'session')
  const { index } = useParts().tree
  const scopes = useWholeScopes()
  const open = session?.snapshot().model
  return useMemo(() => {
    const model = open ?? scopes.find((scope) => scope.path === path)?.model ?? NOTHING
    return treeSources({ here: { path, model }, scopes, masterOf: (id) => index.lookup(id)?.master })
  }, [path, open, scopes, index])
}
